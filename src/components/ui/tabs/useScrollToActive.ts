import { type ComponentRef, useEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent, ScrollView } from 'react-native';
import { window } from '~/common/scaling';
import { motion } from '~/common/transitions';

type Item = LayoutChangeEvent['nativeEvent'] & { target?: unknown };

/** Browsers report a new size, but not that an item moved because another one appeared before it. */
const leftOf = ({ layout, target }: Item) =>
  (target as { offsetLeft?: number } | undefined)?.offsetLeft ?? layout.x;

/**
 * Keeps the active item of a horizontal strip in view, with `inset` of its neighbours. Returns the strip's ref, and a
 * function that gives each item its `onLayout`.
 */
export function useScrollToActive(active: string, inset: number) {
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const [items, setItems] = useState<Record<string, Item | undefined>>({});
  const scrolledTo = useRef(0);
  useEffect(() => {
    const item = items[active];
    if (!item) return;
    const left = leftOf(item);
    // Scrolling for an item that is in view anyway would only cut off the first one.
    const isInView = left + item.layout.width + inset <= window.width;
    const x = isInView ? 0 : Math.max(0, left - inset);
    if (x === scrolledTo.current) return;
    scrolledTo.current = x;
    scroller.current?.scrollTo({ x, animated: !motion.isReduced });
  });
  const measure =
    (key: string) =>
    ({ nativeEvent }: LayoutChangeEvent) =>
      setItems((known) => ({ ...known, [key]: nativeEvent }));
  return [scroller, measure] as const;
}
