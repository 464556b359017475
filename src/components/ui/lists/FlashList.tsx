import { FlashList as List, type FlashListProps, type FlashListRef } from '@shopify/flash-list';
import type { ComponentRef, Ref } from 'react';
import { type LayoutChangeEvent, View, type ViewProps } from 'react-native';
import { RowBoundary } from './RowBoundary';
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

type Props<Item> = FlashListProps<Item> & { ref?: Ref<FlashListRef<Item>> };

/** A virtualised list. */
export const FlashList = <Item,>(props: Props<Item>) => <List CellRendererComponent={Row} {...props} />;
