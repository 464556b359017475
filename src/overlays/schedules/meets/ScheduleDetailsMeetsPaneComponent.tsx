import { reaction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { chunk } from '~/common/utilities';
import { ActivitiesList } from '~/components/clubs/activities/ActivitiesList';
import { LoadingRows } from '~/components/loading/LoadingRows';
import type { PageTabs } from '~/components/tabs';
import { Colors, EmptyState, ErrorState, FailedLine, FilterChip, Images, scale } from '~/components/ui';
import type { Schedule } from '~/stores/schedules';
import { ScheduleMeets } from './ScheduleMeets';
import { WeekTile } from './WeekTile';

const COLUMNS = 3;

const UpcomingMeets = observer(({ meets }: { meets: ScheduleMeets }) => (
  <ScrollView contentContainerStyle={styles.grid}>
    {meets.upcoming.hasFailed && (
      <FailedLine text={i18n.s('kit:failed.text')} onRetry={meets.upcoming.load} />
    )}
    {chunk(meets.weeks, COLUMNS).map((row, line) => (
      <View key={line} style={styles.row}>
        {Array.from({ length: COLUMNS }, (_, column) => (
          <View key={column} style={styles.cell}>
            {row[column] && <WeekTile meets={meets} {...row[column]} />}
          </View>
        ))}
      </View>
    ))}
  </ScrollView>
));

const PastMeets = observer(({ meets }: { meets: ScheduleMeets }) => {
  const { past } = meets;
  if (!past || past.state === 'loading') return <LoadingRows />;
  if (past.state === 'failed') return <ErrorState onRetry={past.retry} />;
  if (past.state === 'empty')
    return <EmptyState picture={Images.emptyCalendar()} title={i18n.s('groups:noPastActivity')} />;
  return (
    <ActivitiesList
      activitiesByDays={meets.pastDays}
      context="past-scheduled-meets"
      loadingMore={past.more === 'loading'}
      onEndReached={past.loadMore}
      ListFooterComponent={
        past.more === 'failed' ? <FailedLine text={i18n.s('kit:more_failed')} onRetry={past.retry} /> : null
      }
    />
  );
});

interface Props {
  schedule: Schedule;
  tabs: PageTabs<'details' | 'meets'>;
}

/** The next twelve weeks of a schedule, or its past meets. */
export const ScheduleDetailsMeetsPaneComponent = observer(({ schedule, tabs }: Props) => {
  const [meets] = useState(() => new ScheduleMeets(schedule));
  useEffect(() => tabs.onVisit('meets', () => meets.past ?? meets.upcoming.load()), [tabs, meets]);
  // The server or another admin may create a meet while the tab is open.
  useEffect(
    () =>
      reaction(
        () => schedule.meetIds.join(),
        () => meets.upcoming.load(),
      ),
    [schedule, meets],
  );
  return (
    <View style={styles.pane}>
      <View style={styles.chips}>
        <FilterChip
          label={i18n.s('ScheduleDetailOverlay:scheduled')}
          isOn={!meets.past}
          onPress={meets.showUpcoming}
        />
        <FilterChip
          label={i18n.s('ScheduleDetailOverlay:past')}
          isOn={Boolean(meets.past)}
          onPress={meets.showPast}
        />
      </View>
      {meets.past ? <PastMeets meets={meets} /> : <UpcomingMeets meets={meets} />}
    </View>
  );
});

const styles = StyleSheet.create({
  pane: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
  chips: { flexDirection: 'row', gap: scale(8), paddingHorizontal: scale(16), paddingVertical: scale(12) },
  grid: { gap: scale(10), paddingHorizontal: scale(12), paddingBottom: scale(32) },
  row: { flexDirection: 'row', gap: scale(10) },
  cell: { flex: 1 },
});
