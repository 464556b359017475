import { FlashList as List, type FlashListProps, type FlashListRef } from '@shopify/flash-list';
import type { Ref } from 'react';
import { type LayoutChangeEvent, View, type ViewProps } from 'react-native';

/** A row that was just taken out may still tell its size. The list knows no such row any more, and throws. */
function Row({ onLayout, ...rest }: ViewProps) {
  const tellSize = (event: LayoutChangeEvent) => {
    try {
      onLayout?.(event);
    } catch {
      // Whoever has gone needs no place.
    }
  };
  return <View {...rest} onLayout={tellSize} />;
}

type Props<Item> = FlashListProps<Item> & { ref?: Ref<FlashListRef<Item>> };

/** A list that draws only the rows in view. */
export const FlashList = <Item,>(props: Props<Item>) => <List CellRendererComponent={Row} {...props} />;
