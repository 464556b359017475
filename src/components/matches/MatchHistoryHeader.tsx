/*
 * Draws the heading of an activity in the match history: group name, activity name and date. A
 * press opens the detail overlay of that meet or competition. One summary is enough for this,
 * because it carries the data of the activity it belongs to.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { formatPast, getMoment } from '~/common/time';
import { Colors, scale, Text, Touchable, verticalScale } from '~/components/ui';
import stores from '~/stores';
import { NavigationPushTypes } from '~/stores/navigation';
import type { MatchSummary } from '~/stores/statistics';

/**
 * A meet wins if both ids are set. Without either id the press does nothing.
 */
function openActivity({ meetId, competitionId }: MatchSummary): void {
  if (!meetId && !competitionId) return;
  const uri = meetId
    ? `/overlays/meet-detail/${meetId}`
    : `/overlays/competitions/competition-detail/${competitionId}`;
  void stores.services.navigation.post(uri, null, undefined, NavigationPushTypes.ADDITION);
}

/** The meet or competition that a match belongs to. */
export const MatchHistoryHeader = observer(({ summary }: { summary: MatchSummary }) => {
  // `contextDatetime` is in seconds and is shown in the community's time zone. The activity's name
  // may take two lines only when no group name stands above it, so the names never exceed two
  // lines.
  const { group, community, contextName, contextDatetime } = summary;
  return (
    <Touchable onPress={() => openActivity(summary)} style={styles.header}>
      <View style={styles.names}>
        {group?.name ? (
          <Text type="groupLabel" size={10.5} numberOfLines={1}>
            {group.name}
          </Text>
        ) : null}
        <Text size={15} weight={700} numberOfLines={group?.name ? 1 : 2}>
          {contextName}
        </Text>
      </View>
      <Text type="note">
        {formatPast(getMoment(contextDatetime * 1000, community?.timezone), 'short_date_format')}
      </Text>
    </Touchable>
  );
});

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    minHeight: 44,
    paddingVertical: verticalScale(9),
    paddingHorizontal: scale(14),
    backgroundColor: Colors.WHITE,
  },
  names: { flex: 1 },
});
