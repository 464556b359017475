import { type ComponentRef, useEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent, ScrollView } from 'react-native';

/**
 * Keeps the active item of a horizontal strip `inset` from the strip's start. Returns the strip's ref, and a function
 * that gives each item its `onLayout`.
 */
export function useScrollToActive(active: string, inset: number) {
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const [offsets, setOffsets] = useState<Record<string, number | undefined>>({});
  const offset = offsets[active];
  useEffect(() => {
    if (offset !== undefined) scroller.current?.scrollTo({ x: Math.max(0, offset - inset) });
  }, [offset, inset]);
  const measure =
    (key: string) =>
    ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
      setOffsets((known) => ({ ...known, [key]: layout.x }));
  return [scroller, measure] as const;
}
