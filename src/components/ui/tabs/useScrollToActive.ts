import { type ComponentRef, useEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent, ScrollView } from 'react-native';
import { window } from '~/common/scaling';
import { motion } from '~/common/transitions';

/**
 * Keeps the active item of a horizontal strip in view, with `inset` of its neighbours. Returns the strip's ref, and a
 * function that gives each item its `onLayout`.
 */
export function useScrollToActive(active: string, inset: number) {
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const [offsets, setOffsets] = useState<Record<string, number | undefined>>({});
  const offset = offsets[active];
  useEffect(() => {
    if (offset !== undefined) scroller.current?.scrollTo({ x: offset, animated: !motion.isReduced });
  }, [offset]);
  const measure =
    (key: string) =>
    ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
      // Scrolling for an item that is in view anyway would only cut off the first one.
      const isInView = layout.x + layout.width + inset <= window.width;
      setOffsets((known) => ({ ...known, [key]: isInView ? 0 : Math.max(0, layout.x - inset) }));
    };
  return [scroller, measure] as const;
}
