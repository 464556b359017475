import { type Ref, useImperativeHandle, useLayoutEffect, useRef } from 'react';

/** Rows are sorted once scrolling has paused for this long, or when Tab is pressed. */
const IDLE = 200;

const indexes = new WeakMap<Element, number>();
const unsorted = new Set<Element>();
let timer: ReturnType<typeof setTimeout> | undefined;

/** Rows are positioned absolutely, so nothing moves on screen. The focused row stays put: moving it would blur it. */
function sortRows(list: Element): void {
  const current = [...list.children].filter((row) => indexes.has(row));
  const rows = current.toSorted((a, b) => indexes.get(a)! - indexes.get(b)!);
  if (rows.every((row, place) => row === current[place])) return;
  const fixed = Math.max(
    0,
    rows.findIndex((row) => row.contains(document.activeElement)),
  );
  for (let place = fixed - 1; place >= 0; place -= 1)
    if (rows[place]!.nextSibling !== rows[place + 1]) rows[place + 1]!.before(rows[place]!);
  for (let place = fixed + 1; place < rows.length; place += 1)
    if (rows[place]!.previousSibling !== rows[place - 1]) rows[place - 1]!.after(rows[place]!);
}

function sortAll(): void {
  for (const list of unsorted) sortRows(list);
  unsorted.clear();
}

document.addEventListener('keydown', ({ key }) => key === 'Tab' && sortAll(), true);

/** Tab and screen readers follow the DOM, in which recycled rows are in no order. Returns the ref for the row. */
export function useReadingOrder(index: number, ref?: Ref<HTMLElement>) {
  const row = useRef<HTMLElement>(null);
  useImperativeHandle(ref, () => row.current!, []);
  useLayoutEffect(() => {
    indexes.set(row.current!, index);
    unsorted.add(row.current!.parentElement!);
    clearTimeout(timer);
    timer = setTimeout(sortAll, IDLE);
  }, [index]);
  return row;
}
