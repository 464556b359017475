import {
  FlashList as List,
  type FlashListProps,
  type FlashListRef,
  type ListRenderItemInfo,
} from '@shopify/flash-list';
import { type ComponentRef, type Ref, useCallback } from 'react';
import { type LayoutChangeEvent, Platform, View, type ViewProps } from 'react-native';
import { RowBoundary } from './RowBoundary';
import { StickyCopy } from './StickyCopy';
import { useReadingOrder } from './useReadingOrder';

type RowProps = ViewProps & { index: number; ref?: Ref<ComponentRef<typeof View>> };

function Row({ index, ref, onLayout, children, ...rest }: RowProps) {
  const row = useReadingOrder(index, ref);
  // A row that was just removed may still report its size, and the list then throws.
  const reportSize = (event: LayoutChangeEvent) => {
    try {
      onLayout?.(event);
    } catch {
      // A removed row needs no layout.
    }
  };
  return (
    <View {...rest} ref={row} onLayout={reportSize}>
      <RowBoundary>{children}</RowBoundary>
    </View>
  );
}

/** The copy replaces a heading that sticks to the top, so that nothing shows or is read twice. */
const STICKY = { useNativeDriver: Platform.OS !== 'web', hideRelatedCell: true };

/** Keeps the scroll offset, so that rows added above the others, such as new ones, are in view. */
const NO_ANCHOR = { disabled: true };

type Props<Item> = FlashListProps<Item> & { ref?: Ref<FlashListRef<Item>> };

/** A virtualised list. */
export function FlashList<Item>(props: Props<Item>) {
  const { renderItem } = props;
  const render: typeof renderItem = useCallback(
    (info: ListRenderItemInfo<Item>) => {
      const row = renderItem?.(info) ?? null;
      return info.target === 'StickyHeader' ? <StickyCopy>{row}</StickyCopy> : row;
    },
    [renderItem],
  );
  return (
    <List
      CellRendererComponent={Row}
      stickyHeaderConfig={STICKY}
      maintainVisibleContentPosition={NO_ANCHOR}
      keyboardShouldPersistTaps="handled"
      {...props}
      renderItem={render}
    />
  );
}
