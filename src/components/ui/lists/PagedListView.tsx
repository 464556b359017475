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
  /** Each row is an observer, and re-renders independently. */
  renderItem: (item: Item, index: number) => ReactNode;
  /** Distinguishing row types makes recycling faster. */
  getItemType?: FlashListProps<Item>['getItemType'];
  /** An `EmptyState` with a call to action. */
  empty: ReactElement;
  /** Shown while the first page loads. */
  skeleton?: ReactElement;
  header?: ReactElement;
  /** Rendered after the last page. */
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

/** The render distance beyond the viewport: enough for a flick, with few enough rows to stay fast. */
const RENDER_DISTANCE = 120;
/** The size of the recycle pool. Without a limit, a fast scroll leaves about eighty unused rows. */
const SPARE_ROWS = 1;

/** A paginated list with its loading, empty and error states. */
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
          drawDistance={RENDER_DISTANCE}
          maxItemsInRecyclePool={SPARE_ROWS}
          onEndReached={list.loadMore}
          onRefresh={list.refresh}
          refreshing={list.isRefreshing}
          ListHeaderComponent={header}
          ListEmptyComponent={instead[list.state]}
          ListFooterComponent={list.more === 'none' ? (list.items.length ? footer : null) : below[list.more]}
          contentContainerStyle={contentContainerStyle}
          keyboardDismissMode="on-drag"
        />
      )}
    </Observer>
  );
}
