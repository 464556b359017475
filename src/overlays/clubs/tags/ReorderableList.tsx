/*
 * Shows rows of one fixed height and lets the user drag one to another place. A drag begins
 * through the startDrag control, which notes the row, the pointer and the scroll offset; from then
 * on the position follows from how far the last two have moved. The items stay in their order
 * during the drag and are only shifted by transforms. On release, drop works out the new order and
 * reports it through onReorder, and the parent must pass the items back in that order.
 */
import { observable, observableRef } from 'mobx';
import { type ComponentRef, createRef, type ReactNode } from 'react';
import { type GestureResponderEvent, Platform, ScrollView, StyleSheet, View } from 'react-native';
import { safeBottomSpace } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { Colors, scale } from '~/components/ui';

export interface ReorderControls {
  /** Picks the row up. It then follows the pointer until that is released. */
  startDrag: (event: GestureResponderEvent) => void;
  /** For keys and screen readers. */
  moveBy: (steps: number) => void;
  index: number;
}

interface Props<Item> {
  items: readonly Item[];
  keyOf: (item: Item) => string;
  rowHeight: number;
  renderRow: (item: Item, controls: ReorderControls) => ReactNode;
  onReorder: (items: Item[]) => void;
}

/** While a dragged row is at the edge of the list, the list scrolls by so many points at each interval. */
const SCROLL_STEP = 8;
const SCROLL_INTERVAL = 16;

/**
 * The lower bound wins, so a negative `most`, as when the rows are shorter than the view, gives 0.
 */
const clamp = (value: number, most: number) => Math.max(0, Math.min(most, value));

/** Rows of equal height that can be dragged into another order. */
export class ReorderableList<Item> extends BaseComponent<Props<Item>> {
  /**
   * Replaced as a whole and never changed in place; null means that no row is held.
   */
  @observableRef private accessor drag: { from: number; startY: number; startOffset: number } | null = null;
  @observable private accessor pointerY = 0;
  @observable private accessor offset = 0;
  private readonly scroller = createRef<ComponentRef<typeof ScrollView>>();
  /**
   * Only the scroll timer reads this, so it need not be observable.
   */
  private height = 0;
  private timer?: ReturnType<typeof setInterval>;

  override async init() {
    if (Platform.OS !== 'web') return;
    // Browsers decide at the start of a touch whether it may be kept from scrolling, so this cannot wait for the drag.
    document.addEventListener('touchmove', this.blockScrolling, { passive: false });
  }

  override async destroy() {
    // Stops the scrolling if the list goes away during a drag.
    clearInterval(this.timer);
    if (Platform.OS === 'web') document.removeEventListener('touchmove', this.blockScrolling);
  }

  private readonly blockScrolling = (event: Event) => {
    // A touch that is already scrolling the page can't be cancelled, and browsers warn about
    // trying.
    if (this.drag && event.cancelable) event.preventDefault();
  };

  /** The dragged row's offset within the content. */
  private get top(): number {
    const { items, rowHeight } = this.props;
    const { from, startY, startOffset } = this.drag!;
    // With rows of 62, row 1 pulled down by 70 without scrolling is at 62 + 70 = 132. The limit
    // keeps it between the first and last places.
    return clamp(
      from * rowHeight + this.pointerY - startY + this.offset - startOffset,
      (items.length - 1) * rowHeight,
    );
  }

  private get target(): number {
    // The nearest place wins: 132 / 62 is about 2.1, so the row would land at index 2.
    return Math.round(this.top / this.props.rowHeight);
  }

  private start(from: number, { nativeEvent }: GestureResponderEvent): void {
    // Set before the drag, or the row could be drawn for a moment from an old pointer position.
    this.pointerY = nativeEvent.pageY;
    this.drag = { from, startY: nativeEvent.pageY, startOffset: this.offset };
    // A second start during a drag must not leave two timers running.
    clearInterval(this.timer);
    this.timer = setInterval(this.scrollAtEdge, SCROLL_INTERVAL);
  }

  private readonly scrollAtEdge = () => {
    const { items, rowHeight } = this.props;
    const shown = this.top - this.offset;
    // In a view 300 high, a row of 62 shown at 248 ends at 310, so the list scrolls down.
    const direction = shown < 0 ? -1 : Number(shown + rowHeight > this.height);
    if (!direction) return;
    // The new offset also moves the row within the content, so it stays under a pointer that is
    // held still.
    this.offset = clamp(this.offset + direction * SCROLL_STEP, items.length * rowHeight - this.height);
    this.scroller.current?.scrollTo({ y: this.offset, animated: false });
  };

  private readonly cancel = () => {
    clearInterval(this.timer);
    this.drag = null;
  };

  private readonly drop = () => {
    // Must come before cancel, as the target can't be worked out without the drag. One release may
    // call drop more than once; the later calls find no drag and do nothing.
    if (this.drag) this.move(this.drag.from, this.target);
    this.cancel();
  };

  private move(from: number, to: number): void {
    const { items, onReorder } = this.props;
    const order = [...items];
    // The inner splice runs first, so `to` counts in the array without the row: A, B, C with A
    // moved to 1 gives B, A, C.
    order.splice(clamp(to, items.length - 1), 0, ...order.splice(from, 1));
    // A row put back in its place, or a step beyond either end, reports nothing.
    if (order.some((item, index) => item !== items[index])) onReorder(order);
  }

  private shiftOf(index: number): number {
    const { rowHeight } = this.props;
    if (!this.drag) return 0;
    const { from } = this.drag;
    if (index === from) return this.top - from * rowHeight;
    // Rows between the old and the new place make room by one height: from 1 to 3, rows 2 and 3
    // move up.
    if (index > from && index <= this.target) return -rowHeight;
    return index < from && index >= this.target ? rowHeight : 0;
  }

  /**
   * Once a row is held, the outer view takes the moves over from whatever was touched, and refuses
   * to give them up.
   */
  override template({ items, keyOf, rowHeight, renderRow }: Props<Item>) {
    return (
      <View
        style={styles.list}
        onMoveShouldSetResponderCapture={() => this.drag !== null}
        onResponderMove={({ nativeEvent }) => (this.pointerY = nativeEvent.pageY)}
        onResponderTerminationRequest={() => false}
        onResponderRelease={this.drop}
        onResponderTerminate={this.cancel}
        // A row that is released without a move never made this view the responder.
        onTouchEnd={this.drop}
        onPointerUp={this.drop}
      >
        <ScrollView
          ref={this.scroller}
          scrollEnabled={!this.drag}
          scrollEventThrottle={SCROLL_INTERVAL}
          onLayout={({ nativeEvent }) => (this.height = nativeEvent.layout.height)}
          onScroll={({ nativeEvent }) => {
            // During a drag scrollAtEdge sets the offset itself, and a late scroll event would set
            // it back.
            if (!this.drag) this.offset = nativeEvent.contentOffset.y;
          }}
        >
          {items.map((item, index) => (
            <View
              key={keyOf(item)}
              style={[
                { height: rowHeight, transform: [{ translateY: this.shiftOf(index) }] },
                index === this.drag?.from && styles.lifted,
              ]}
            >
              {renderRow(item, {
                index,
                startDrag: (event) => this.start(index, event),
                moveBy: (steps) => this.move(index, index + steps),
              })}
            </View>
          ))}
        </ScrollView>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  list: { flex: 1, marginBottom: safeBottomSpace, userSelect: 'none' },
  lifted: {
    zIndex: 1,
    backgroundColor: Colors.WHITE,
    boxShadow: `0 ${scale(2)}px ${scale(12)}px rgba(10, 32, 120, 0.2)`,
  },
});
