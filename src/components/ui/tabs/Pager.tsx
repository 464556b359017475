import { type ComponentRef, type ReactElement, useLayoutEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { window } from '~/common/scaling';
import { OnTopProvider } from '../../base/OnTopContext';
import type { PagerProps } from './PagerProps';
import { SideScroll } from '../layout/SideScroll';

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

  return (
    <SideScroll
      ref={scroller}
      pagingEnabled
      directionalLockEnabled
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
    </SideScroll>
  );
}

const styles = StyleSheet.create({ whole: { flex: 1 }, pane: { width: window.width } });
