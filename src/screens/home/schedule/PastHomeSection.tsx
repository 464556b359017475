/*
 * Draws the pieces of the past tab: the filter chips, the row of one activity and the footer for
 * further pages. The chips read and change the selection in `PastActivities`, the rows take the
 * flags that its `activities` derives, and the footer follows its list. They are separate
 * observers, so a new count need not redraw the rows.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { getMoment, patternWithYear } from '~/common/time';
import { WORDS_COLUMN } from '~/components/meets/columns';
import { MeetRow } from '~/components/meets/MeetRow';
import { ScheduleHairline } from '~/components/meets/ScheduleRow';
import { StatLineList } from '~/components/sports/StatLineList';
import { FailedLine, FilterChip, RowSkeleton, Skeleton } from '~/components/ui';
import { CompetitionRow } from '../rows/CompetitionRow';
import type { PastActivities, PastActivity, PastKind } from './PastActivities';

/**
 * Sets the order of the chips; each key also names its label under `common:`.
 */
const KINDS: readonly PastKind[] = ['meets', 'competitions'];

/** Filters past activities to meets or competitions, and shows their counts. */
export const PastKinds = observer(({ past }: { past: PastActivities }) => (
  <View style={styles.kinds}>
    {KINDS.map((kind) => {
      // A count of 12 gives the label followed by "• 12". An unknown count and a count of 0 both
      // leave the label alone.
      const count = past.counts[kind];
      const label = i18n.s(`common:${kind}`);
      return (
        <FilterChip
          key={kind}
          label={count ? `${label} • ${count}` : label}
          isOn={past.chosen.includes(kind)}
          onPress={() => past.toggle(kind)}
        />
      );
    })}
  </View>
));

export const PastRow = observer(({ activity, isFirst, isFirstOfDay }: PastActivity) => {
  const day = getMoment(activity.startDateTime * 1000, activity.community?.timezone);
  // These props are shared by both kinds of row. A start time of 0 or none marks the time as
  // undecided, and rows after the first of their day get no date format.
  const column = {
    isTBD: !activity.startDateTime,
    timeFormat: i18n.s('datetime:time_format'),
    dateFormat: isFirstOfDay ? patternWithYear(day, 'short_date_format') : undefined,
  };
  // `context` picks the row and narrows the type of `activity` for it. The stat line's length is
  // compared with 0 to get a boolean, because React Native fails on a bare 0 rendered outside a
  // Text.
  return (
    <View>
      {activity.context === 'meet' ? (
        <MeetRow meet={activity} hideLocation {...column} />
      ) : (
        <CompetitionRow competition={activity} {...column} />
      )}
      {activity.statLine && activity.statLine.length > 0 && (
        <StatLineList stats={activity.statLine} pillStyle={styles.stat} style={styles.stats} />
      )}
      {!isFirst && <ScheduleHairline />}
    </View>
  );
});

/** The list footer: the next page is loading, or failed to load. */
export const MorePast = observer(({ past: { list } }: { past: PastActivities }) =>
  list.more === 'failed' ? (
    <FailedLine text={i18n.s('kit:more_failed')} onRetry={list.retry} />
  ) : (
    <Skeleton>
      <RowSkeleton />
    </Skeleton>
  ),
);

/**
 * `stats` is indented to the words of the row above and pulled up towards them by its negative
 * margin.
 */
const styles = StyleSheet.create({
  kinds: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: scale(8),
    paddingHorizontal: scale(16),
    paddingTop: verticalScale(10),
    backgroundColor: Colors.WHITE,
  },
  stat: { marginLeft: 0, backgroundColor: Colors.PALEBLUE },
  stats: { marginLeft: scale(WORDS_COLUMN), marginTop: -verticalScale(6), paddingBottom: verticalScale(8) },
});
