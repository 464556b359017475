import { observable } from 'mobx';
import { observer } from 'mobx-react-lite';
import { createContext, type ReactNode, useContext } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, View } from 'react-native';
import { window } from '~/common/scaling';

/** The offset moves in steps, so that rows mount in batches and not on every scroll event. */
const STEP = window.height / 4;
const OVERSCAN = 2 * STEP;

/** The part of a vertical scroll view's content that is on screen or close to it. */
export class Viewport {
  @observable private accessor offset = 0;

  get top(): number {
    return this.offset - OVERSCAN;
  }

  get bottom(): number {
    return this.offset + window.height + OVERSCAN;
  }

  readonly onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>): void => {
    this.offset = Math.round(nativeEvent.contentOffset.y / STEP) * STEP;
  };
}

export const ViewportContext = createContext(new Viewport());

interface Props<Item> {
  items: readonly Item[];
  rowHeight: number;
  /** The distance from the top of the scroll view's content. An estimate is enough. */
  top?: number;
  renderItem: (item: Item) => ReactNode;
}

/**
 * Fixed-height rows, of which only those near the viewport are mounted. Unlike a list it does not scroll by
 * itself, so several can sit side by side in one `PaneScroll`, as the columns of a bracket do.
 */
export const VirtualRows = observer(<Item,>({ items, rowHeight, top = 0, renderItem }: Props<Item>) => {
  const viewport = useContext(ViewportContext);
  const rowAt = (y: number) => Math.min(Math.max((y - top) / rowHeight, 0), items.length);
  const first = Math.floor(rowAt(viewport.top));
  return (
    <View style={{ height: items.length * rowHeight, paddingTop: first * rowHeight }}>
      {items.slice(first, Math.ceil(rowAt(viewport.bottom))).map((item) => renderItem(item))}
    </View>
  );
});
