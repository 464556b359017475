/*
 * Draws the meets pane: the filter bar above, and below it a placeholder, an error or the list, by
 * the model's state. The model delivers one flat array in which day headings and meets alternate
 * as rows, and renderRow tells them apart by type. Scrolling to the end, pulling down and retrying
 * all go back to the model, whose new rows and footer state draw the pane again.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import {
  Colors,
  ErrorState,
  FailedLine,
  FlashList,
  RowSkeleton,
  scale,
  Skeleton,
  Text,
} from '~/components/ui';
import type { MeetSummary } from '~/stores/meets';
import { type PaneProps, usePane } from '../usePane';
import type { MeetRow } from './days';
import { DiscoverMeetsMeet } from './DiscoverMeetsMeet';
import { DiscoverMeetsModel } from './DiscoverMeetsModel';
import { MeetsLoading } from './MeetsLoading';
import { SearchMeetFilters } from './SearchMeetFilters';

/**
 * Headings carry the heading role for screen readers, and today's is set apart in blue.
 */
const renderRow = ({ item: row }: { item: MeetRow<MeetSummary> }) =>
  row.type === 'meet' ? (
    <DiscoverMeetsMeet meet={row.meet} time={row.time} />
  ) : (
    <Text type="section" role="heading" color={row.isToday ? Colors.BLUE : Colors.BLACK} style={styles.day}>
      {row.title}
    </Text>
  );

/** The coming meets of the active community, by day. */
export const DiscoverMeets = observer(({ visit }: PaneProps) => {
  const model = usePane(() => new DiscoverMeetsModel(), visit);
  // Reaching the end calls onLoadMore, which acts just while more is waiting, so repeated calls do
  // not start a second page. The retry line calls loadNextPage directly, because more is then
  // failed.
  const { more, rows, state } = model;
  // Sticky headings are given by row index: a day, two meets and another day yield 0 and 3. The
  // row type is also passed as the item type, so that a heading's view is not reused for a meet.
  return (
    <>
      <SearchMeetFilters />
      {state === 'loading' && <MeetsLoading />}
      {state === 'failed' && <ErrorState onRetry={model.load} />}
      {state === 'ready' && (
        <FlashList
          data={rows}
          renderItem={renderRow}
          keyExtractor={({ key }) => key}
          getItemType={({ type }) => type}
          stickyHeaderIndices={rows.flatMap(({ type }, index) => (type === 'day' ? [index] : []))}
          maxItemsInRecyclePool={2}
          onEndReached={model.onLoadMore}
          onRefresh={model.onRefresh}
          refreshing={model.isRefreshing}
          keyboardDismissMode="on-drag"
          ListFooterComponent={
            <View style={styles.footer}>
              {more === 'loading' && (
                <Skeleton>
                  <RowSkeleton />
                </Skeleton>
              )}
              {more === 'failed' && (
                <FailedLine text={i18n.s('kit:more_failed')} onRetry={model.loadNextPage} />
              )}
            </View>
          }
        />
      )}
    </>
  );
});

/**
 * A heading has its own background because meets scroll beneath it while it sticks. The footer's
 * minimum height holds its space when there is nothing to show in it.
 */
const styles = StyleSheet.create({
  day: {
    paddingHorizontal: scale(16),
    paddingTop: scale(4),
    paddingBottom: scale(8),
    backgroundColor: Colors.LIGHTBLUE,
  },
  footer: { minHeight: scale(64) },
});
