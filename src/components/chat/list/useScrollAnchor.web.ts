import { type RefObject, useEffect } from 'react';
import type { FlatList } from 'react-native';

/** Less is a rounding error, and a correction would stop a scroll that is under way. */
const LEAST = 2;

/** Holds the first row in view where it is. Safari lacks the scroll anchoring by which other browsers do this. */
export function useScrollAnchor(list: RefObject<FlatList<any> | null>, isShown: boolean): void {
  useEffect(() => {
    const scroller: HTMLElement | undefined = list.current?.getScrollableNode();
    const content = scroller?.firstElementChild;
    if (!scroller || !content || CSS.supports('overflow-anchor', 'auto')) return undefined;

    let anchor: HTMLElement | undefined;
    let place = 0;
    const follow = () => {
      const shift = anchor?.isConnected ? anchor.offsetTop - place : 0;
      if (Math.abs(shift) >= LEAST) scroller.scrollTop += shift;
      const rows = Array.from(content.children) as HTMLElement[];
      anchor = rows.find((row) => row.offsetTop + row.offsetHeight > scroller.scrollTop);
      place = anchor?.offsetTop ?? 0;
    };
    const observer = new ResizeObserver(follow);
    observer.observe(content);
    scroller.addEventListener('scroll', follow);
    return () => {
      observer.disconnect();
      scroller.removeEventListener('scroll', follow);
    };
  }, [list, isShown]);
}
