import { type ComponentRef, type ReactElement, useLayoutEffect, useRef, useState } from 'react';
import { type GestureResponderEvent, Platform, ScrollView, StyleSheet, View } from 'react-native';
import { window } from '~/common/scaling';
import { OnTopProvider } from '../../base/OnTopContext';
import type { PagerProps } from './PagerProps';

/** How far a finger moves until it is swiping, which is later than a row in a pane scrolls, and until it switches panes. */
const SWIPING = 12;
const SWIPED = 50;

/** Swipeable panes. The neighbours of the active pane are rendered once a swipe begins. */
export function Pager<Key extends string>({
  keys,
  active,
  onSelect,
  renderPane,
}: PagerProps<Key>): ReactElement {
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const [built, setBuilt] = useState<ReadonlySet<Key>>(() => new Set([active]));
  const place = keys.indexOf(active);
  if (!built.has(active)) setBuilt(new Set([...built, active]));

  const order = keys.join();
  const shown = useRef({ order, place });
  useLayoutEffect(() => {
    // Don't animate when the active pane only moved because an earlier one was added or removed.
    const animated = shown.current.order === order && shown.current.place !== place;
    shown.current = { order, place };
    scroller.current?.scrollTo({ x: place * window.width, animated });
  }, [order, place]);

  const start = useRef({ pageX: 0, pageY: 0 });
  /** The distance to the right, or 0 if the finger moves up or down. */
  const swipeOf = ({ nativeEvent: { pageX, pageY, touches } }: GestureResponderEvent) => {
    const right = pageX - start.current.pageX;
    const isAcross = Math.abs(right) > 2 * Math.abs(pageY - start.current.pageY);
    return isAcross && touches.length < 2 ? right : 0;
  };
  // Android's scroll view would take the touches of the rows in its panes. So it only moves by itself, and swipes are
  // recognised here, where all that scrolls in the panes comes first.
  const isAndroid = Platform.OS === 'android';
  const swipe = isAndroid && {
    onTouchStart: ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) =>
      (start.current = { pageX, pageY }),
    onMoveShouldSetResponder: (event: GestureResponderEvent) => Math.abs(swipeOf(event)) > SWIPING,
    // Keeps the pane from scrolling meanwhile.
    onResponderGrant: () => true,
    onResponderRelease(event: GestureResponderEvent) {
      const right = swipeOf(event);
      const next = Math.abs(right) > SWIPED && keys[place - Math.sign(right)];
      if (next) onSelect(next);
    },
  };

  return (
    <View {...swipe} style={styles.whole}>
      <ScrollView
        ref={scroller}
        horizontal
        pagingEnabled
        directionalLockEnabled
        scrollEnabled={!isAndroid}
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentOffset={{ x: place * window.width, y: 0 }}
        onScrollBeginDrag={() =>
          setBuilt(new Set([...built, ...keys.slice(Math.max(0, place - 1), place + 2)]))
        }
        onMomentumScrollEnd={({ nativeEvent }) => {
          const key = keys[Math.round(nativeEvent.contentOffset.x / window.width)];
          if (key && key !== active) onSelect(key);
        }}
        style={styles.whole}
      >
        {keys.map((key) => (
          <View
            key={key}
            aria-hidden={key !== active}
            importantForAccessibility={key === active ? 'auto' : 'no-hide-descendants'}
            style={styles.pane}
          >
            <OnTopProvider isOnTop={key === active}>{built.has(key) && renderPane(key)}</OnTopProvider>
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({ whole: { flex: 1 }, pane: { width: window.width } });
