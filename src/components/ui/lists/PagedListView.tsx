import type { FlashListProps } from '@shopify/flash-list';
import { Observer } from 'mobx-react-lite';
import { type ReactElement, type ReactNode, useCallback } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import i18n from '~/common/i18n';
import type { PagedList } from '~/common/paging';
import { FailedLine } from './FailedLine';
import { FlashList } from './FlashList';
import { ErrorState } from './PageMessage';
import { RowSkeleton, Skeleton } from './Skeleton';

interface Props<Item> {
  list: PagedList<Item>;
  /** Each row redraws by itself with what it reads. */
  renderItem: (item: Item, index: number) => ReactNode;
  /** Rows of different shapes are drawn faster when they are told apart. */
  getItemType?: FlashListProps<Item>['getItemType'];
  /** An `EmptyState` that leads on. */
  empty: ReactElement;
  /** The shape of the first rows. */
  skeleton?: ReactElement;
  header?: ReactElement;
  /** Follows the last row of all. */
  footer?: ReactElement;
  contentContainerStyle?: StyleProp<ViewStyle>;
}

const rows = (
  <Skeleton>
    <RowSkeleton />
    <RowSkeleton width={190} />
    <RowSkeleton width={130} />
  </Skeleton>
);
const nextRow = (
  <Skeleton>
    <RowSkeleton />
  </Skeleton>
);

/** Beyond the window: enough for a flick of the thumb, and few enough rows for a page to stay light. */
const DRAWN_AHEAD = 120;
/** Rows out of use that are kept for the next ones. Without a limit, a fast scroll leaves some eighty. */
const SPARE_ROWS = 1;
/** What a refresh brings in front is what one has asked for: it moves the rest down, and never stands above the view. */
const stay = { disabled: true };

/** A list that loads page by page, with what it shows before, instead of and below its rows. */
export function PagedListView<Item>({
  list,
  renderItem,
  getItemType,
  empty,
  skeleton = rows,
  header,
  footer,
  contentContainerStyle,
}: Props<Item>) {
  const renderRow = useCallback(
    ({ item, index }: { item: Item; index: number }) => (
      <Observer>{() => <>{renderItem(item, index)}</>}</Observer>
    ),
    [renderItem],
  );
  const instead = { loading: skeleton, empty, failed: <ErrorState onRetry={list.retry} />, ready: null };
  const below = {
    loading: nextRow,
    failed: <FailedLine text={i18n.s('kit:more_failed')} onRetry={list.retry} />,
    waiting: null,
  };
  return (
    <Observer>
      {() => (
        <FlashList
          data={list.items}
          renderItem={renderRow}
          keyExtractor={list.keyOf}
          getItemType={getItemType}
          drawDistance={DRAWN_AHEAD}
          maxItemsInRecyclePool={SPARE_ROWS}
          maintainVisibleContentPosition={stay}
          onEndReached={list.loadMore}
          onRefresh={list.refresh}
          refreshing={list.isRefreshing}
          ListHeaderComponent={header}
          ListEmptyComponent={instead[list.state]}
          ListFooterComponent={list.more === 'none' ? (list.items.length ? footer : null) : below[list.more]}
          contentContainerStyle={contentContainerStyle}
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode="on-drag"
        />
      )}
    </Observer>
  );
}
