/*
 * Renders the controls above the activities list and turns presses into calls of show on the
 * model, which holds the chosen tab and filter and starts the new query. Nothing is stored here,
 * so the pills, the icon and the action sheet all follow the model.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { hasCompetitions } from '~/components/clubs/CreateClubActivityOptions';
import { ChoicePill, Colors, IconButton, Notice, scale } from '~/components/ui';
import stores from '~/stores';
import type { Group } from '~/stores/groups';
import { GroupActivitiesScheduleListComponent } from '../schedules/GroupActivitiesScheduleListComponent';
import { ClubActivities } from './ClubActivities';

/**
 * The names serve as model values and as translation keys under 'groups:'. The count beside a name
 * respects the filter: 3 active meets and 2 active competitions read as 5, or as 3 once the filter
 * is 'meets'.
 */
const TABS = ['open', 'past'] as const;
/**
 * Each name must exist both in ACTIVITY_KINDS and as a translation under 'common:'.
 */
const FILTERS = ['all', 'meets', 'competitions'] as const;

const showFilters = (model: ClubActivities) =>
  stores.services.app.ui.showActionSheet({
    title: i18n.s('groups:filter_activities'),
    options: FILTERS.map((filter) => ({
      text: i18n.s(`common:${filter}`),
      selected: filter === model.filter,
      delay: 0,
      // Passes the current tab on, so that filtering the past stays in the past. The pills do the
      // reverse: they leave the filter out, and show then keeps the one in use.
      action: () => void model.show(model.tab, filter),
    })),
  });

/** What scrolls above the club's activities: the timetable, the two tabs and the filter. */
export const ActivitiesHeader = observer(({ model, group }: { model: ClubActivities; group: Group }) => {
  const isFiltered = model.filter !== 'all';
  return (
    <View>
      {group.isExternal && !group.isUserAdmin && (
        <Notice text={i18n.s('groups:community_club_activities_notes')} />
      )}
      <GroupActivitiesScheduleListComponent group={group} loader={model.schedules} />
      <View style={styles.row}>
        <View role="radiogroup" aria-label={i18n.s('common:activities')} style={styles.tabs}>
          {TABS.map((tab) => (
            <ChoicePill
              key={tab}
              label={`${i18n.s(`groups:${tab}`)} • ${model.countOf(tab)}`}
              isChosen={tab === model.tab}
              onPress={() => void model.show(tab)}
            />
          ))}
        </View>
        {hasCompetitions(group) && (
          <IconButton
            icon={isFiltered ? 'ico-filter-fill' : 'ico-filter'}
            size={18}
            color={isFiltered ? Colors.BLUE : Colors.BLACK}
            label={i18n.s('groups:filter_activities')}
            onPress={() => showFilters(model)}
          />
        )}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: scale(16),
    paddingRight: scale(6),
    paddingTop: scale(14),
    paddingBottom: scale(4),
  },
  tabs: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', gap: scale(8) },
});
