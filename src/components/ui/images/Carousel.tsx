import {
  type ComponentRef,
  type ReactNode,
  type Ref,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { Platform, type ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { motion } from '~/common/transitions';
import { Tappable } from '../buttons/Tappable';
import { SideScroll } from '../layout/SideScroll';

export interface CarouselHandle {
  scrollTo(index: number): void;
}

interface Props<Item> {
  items: readonly Item[];
  keyOf: (item: Item, index: number) => string | number;
  /** A slide is as wide as the carousel and sets its own height. */
  renderItem: (item: Item, index: number) => ReactNode;
  onIndexChange?: (index: number) => void;
  /** False when the caller shows the position itself. */
  hasDots?: boolean;
  /** Overlays white dots on the bottom of the slides, instead of blue ones below them. */
  hasDotsInside?: boolean;
  dotsStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<CarouselHandle>;
}

/** A few slides, one at a time. The dots are buttons, since a mouse or a keyboard cannot swipe. */
export function Carousel<Item>({
  items,
  keyOf,
  renderItem,
  onIndexChange,
  hasDots = true,
  hasDotsInside,
  dotsStyle,
  style,
  ref,
}: Props<Item>) {
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const [width, setWidth] = useState(0);
  const [index, setIndex] = useState(0);
  const current = Math.max(0, Math.min(index, items.length - 1));
  const scrollTo = (to: number) => scroller.current?.scrollTo({ x: to * width, animated: !motion.isReduced });
  useImperativeHandle(ref, () => ({ scrollTo }));

  const onScroll = (offset: number) => {
    const next = width ? Math.max(0, Math.min(items.length - 1, Math.round(offset / width))) : 0;
    if (next === index) return;
    setIndex(next);
    onIndexChange?.(next);
  };
  // When a slide appears before the first one, a browser would stay at the old one. When the last one disappears, Android
  // would stay where it was.
  const keys = items.map(keyOf).join();
  const stayInPlace = useEffectEvent(() => {
    if (index === 0 || index > current) scroller.current?.scrollTo({ x: current * width, animated: false });
  });
  useLayoutEffect(() => stayInPlace(), [keys, width]);
  const color = hasDotsInside ? Colors.WHITE : Colors.BLUE;

  return (
    <View style={style}>
      <SideScroll
        ref={scroller}
        pagingEnabled
        tabIndex={0}
        scrollEventThrottle={32}
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
        onScroll={({ nativeEvent }) => onScroll(nativeEvent.contentOffset.x)}
      >
        {/* WebKit would stay at the last of them when they get their width. */}
        {(width > 0 || Platform.OS !== 'web') &&
          items.map((item, place) => (
            <View key={keyOf(item, place)} style={{ width }}>
              {renderItem(item, place)}
            </View>
          ))}
      </SideScroll>
      {hasDots && items.length > 1 && (
        <View style={[styles.dots, hasDotsInside && styles.inside, dotsStyle]}>
          {items.map((item, place) => (
            <Tappable
              key={keyOf(item, place)}
              aria-label={i18n.s('kit:slide', { index: place + 1, total: items.length })}
              aria-current={place === current}
              onPress={() => scrollTo(place)}
              style={styles.target}
            >
              <View style={[styles.dot, { backgroundColor: color }, place === current && styles.current]} />
            </Tappable>
          ))}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  dots: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', pointerEvents: 'box-none' },
  inside: { position: 'absolute', left: 0, right: 0, bottom: scale(4) },
  target: { width: scale(22), height: scale(28), alignItems: 'center', justifyContent: 'center' },
  dot: { width: scale(7), height: scale(7), borderRadius: scale(4), opacity: 0.35 },
  current: { width: scale(16), opacity: 1 },
});
