/*
 * Loads a club's next activities and shows them side by side as cards. The component creates one
 * Loader and gives its load function to useRefresh; what was loaded passes through
 * upcomingActivities at each render before it becomes cards. Both forms link to the full list, the
 * section in its title and the compact strip after its last card.
 */
import { MeetType } from 'contract';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { getCurrentTimestamp } from '~/common/time';
import { activityKey } from '~/components/clubs/activities/activityFacts';
import { BaseStyles, Colors, scale, SectionTitle, SideScroll, Text } from '~/components/ui';
import stores from '~/stores';
import { ACTIVITY_KINDS, upcomingActivities } from '../activities/visibleActivities';
import { seesPrivateActivities } from '../clubActions';
import type { ClubPaneProps } from '../ClubPage';
import { TextLink } from '../shared/TextLink';
import { useRefresh } from '../useRefresh';
import { ClubDetailActivityCard } from './ClubDetailActivityCard';

/**
 * Whatever upcomingActivities leaves out after the load isn't made up for by a second request.
 */
const COUNT = 5;
const LEAD_SECONDS = 60;

function loadNext({ page, group }: ClubPaneProps) {
  const meetTypes = [group.isExternal ? MeetType.Listing : MeetType.Managed];
  // Read at each load, so a refresh moves the start forward. A load at second 1,000 asks from
  // 1,060 on.
  const from = getCurrentTimestamp() + LEAD_SECONDS;
  return stores.services.groups.group.loadGroupActivities(
    group.id,
    from,
    undefined,
    ACTIVITY_KINDS.all,
    meetTypes,
    0,
    COUNT,
    page.at,
  );
}

/** The club's next meets and competitions: a section of its home, or a compact strip above the detail's panes. */
export const ClubDetailHeaderNextActivities = observer(
  ({ page, group, isCompact }: ClubPaneProps & { isCompact?: boolean }) => {
    // The initialiser runs once, so the Loader lasts as long as the component and keeps the page
    // and group of the first render. Another club therefore needs a newly mounted component.
    const [loader] = useState(() => new Loader({ load: () => loadNext({ page, group }) }));
    useRefresh({ page, group }, loader.load);
    // Neither waiting nor failure takes up room on the page. The value! below rests on this check.
    if (loader.state !== 'loaded') return null;
    const activities = upcomingActivities(loader.value!, seesPrivateActivities(group));
    const seeAll = (
      <TextLink label={i18n.s('common:see_all')} onPress={() => page.open('/detail/activities')} />
    );

    // Only admins looking at the compact strip are told that nothing is planned, with a link to
    // create something. In the other cases the whole block disappears, title included.
    if (!activities.length)
      return isCompact && group.isUserAdmin ? (
        <View style={styles.empty}>
          <Text type="note">{i18n.s('groups:no_upcoming_activities')}</Text>
          <TextLink label={i18n.s('common:create')} onPress={() => page.open('/create-activity')} />
        </View>
      ) : null;

    return (
      <View style={BaseStyles.bgLightBlue}>
        {!isCompact && <SectionTitle title={i18n.s('groups:next_up')}>{seeAll}</SectionTitle>}
        <SideScroll contentContainerStyle={[styles.strip, isCompact && styles.compact]}>
          {activities.map((raw) => (
            <ClubDetailActivityCard
              key={activityKey(raw)}
              raw={raw}
              isCompact={isCompact}
              isSingle={activities.length === 1}
            />
          ))}
          {isCompact && seeAll}
        </SideScroll>
      </View>
    );
  },
);

/**
 * flexGrow lets the row fill the width when its cards don't, which gives a single card room to
 * grow.
 */
const styles = StyleSheet.create({
  strip: {
    flexGrow: 1,
    alignItems: 'center',
    gap: scale(10),
    paddingHorizontal: scale(12),
    paddingBottom: scale(6),
  },
  compact: { paddingTop: scale(6) },
  empty: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(8),
    paddingVertical: scale(4),
    backgroundColor: Colors.LIGHTBLUE,
  },
});
