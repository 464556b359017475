/*
 * Shows match summaries as a scrolling list with an optional header per activity and a footer for
 * loading more. `matchHistoryRows` flattens the matches into rows, and `renderRow` draws them in
 * either of two hosts: a `FlashList` of its own, or plain views inside a bottom sheet. Paging and
 * refreshing are left to the callbacks of the host.
 */
import { type ReactElement, useMemo, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import i18n from '~/common/i18n';
import { safeBottomSpace } from '~/common/scaling';
import { Button, Colors, FlashList, scale, verticalScale } from '~/components/ui';
import type { MatchSummary } from '~/stores/statistics';
import { MatchHistoryHeader } from './MatchHistoryHeader';
import { type MatchHistoryRow, matchHistoryRows } from './matchHistoryRows';
import { SummaryMatchCard } from './SummaryMatchCard';

interface Props {
  data?: readonly MatchSummary[];
  /**
   * Without it the list offers no pull to refresh. It is not used in a bottom sheet.
   */
  onRefresh?: () => unknown;
  /**
   * The button needs both this and `onLoadMore`.
   */
  hasMore?: boolean;
  onLoadMore?: () => void;
  isLoadingMore?: boolean;
  /** Replaces the "load more" button, for example after a failed page. */
  footer?: ReactElement;
  hideHeader?: boolean;
  /** The host scrolls, so the rows are rendered as plain views. */
  isBottomSheet?: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * Declared outside the component, so its identity is stable between renders. An activity with an
 * odd number of matches ends in a row with a single card, which keeps its half width.
 */
const renderRow = ({ item }: { item: MatchHistoryRow }) =>
  item.type === 'header' ? (
    <MatchHistoryHeader summary={item.summary} />
  ) : (
    <View style={[styles.cards, item.isFirst && styles.first]}>
      {item.matches.map((match, column) => (
        <SummaryMatchCard key={column} match={match} />
      ))}
    </View>
  );

/** Matches by activity, two to a row. */
export function MatchHistory(props: Props) {
  const { data, onRefresh, hasMore, onLoadMore, isLoadingMore, hideHeader, isBottomSheet, style } = props;
  const [isRefreshing, setRefreshing] = useState(false);
  const rows = useMemo(() => matchHistoryRows(data ?? [], hideHeader), [data, hideHeader]);
  // Positions of the headers within `rows`, for the list to make sticky: header, cards, cards,
  // header gives [0, 3]. With hidden headers the result is empty.
  const headers = useMemo(() => rows.flatMap(({ type }, index) => (type === 'header' ? index : [])), [rows]);
  const refresh = async () => {
    setRefreshing(true);
    await onRefresh?.();
    setRefreshing(false);
  };
  // Without a button the default footer still renders, since its padding keeps the last row clear
  // of the bottom edge of the screen.
  const footer = props.footer ?? (
    <View style={styles.footer}>
      {hasMore && onLoadMore && (
        <Button
          size="xs"
          type="blue-stroke"
          label={i18n.s('common:load_more')}
          isBusy={isLoadingMore}
          onPress={() => onLoadMore()}
          style={styles.more}
        />
      )}
    </View>
  );

  // This branch has neither sticky headers nor virtualization, so every row is mounted at once.
  if (isBottomSheet)
    return (
      <View style={style}>
        {rows.map((item) => (
          <View key={item.key}>{renderRow({ item })}</View>
        ))}
        {footer}
      </View>
    );
  return (
    <View style={[styles.list, style]}>
      <FlashList
        data={rows}
        renderItem={renderRow}
        keyExtractor={({ key }) => key}
        getItemType={({ type }) => type}
        stickyHeaderIndices={headers}
        onRefresh={onRefresh && refresh}
        refreshing={isRefreshing}
        ListFooterComponent={footer}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  cards: { flexDirection: 'row' },
  first: { borderTopWidth: 1, borderTopColor: Colors.LIGHTERGRAY },
  footer: { alignItems: 'center', paddingTop: verticalScale(14), paddingBottom: safeBottomSpace + scale(24) },
  more: { borderRadius: scale(24) },
});
