import type { KeyboardEvent } from 'react';

const LINE = 40;

/** How far each key scrolls, in pages and in points. */
const WAYS: Record<string, readonly [pages: number, points: number] | undefined> = {
  ArrowUp: [0, LINE],
  ArrowDown: [0, -LINE],
  PageUp: [0.9, 0],
  PageDown: [-0.9, 0],
  Home: [Infinity, 0],
  End: [-Infinity, 0],
};

/** The newest message is first in the DOM. This makes Tab and screen readers go top to bottom, where CSS supports it. */
const sheet = document.createElement('style');
sheet.textContent = `
[data-reversed] > div { reading-flow: source-order; }
[data-reversed] > div > * { reading-order: calc(-1 * sibling-index()); }
`;
document.head.append(sheet);

export const reversedKeys = {
  dataSet: { reversed: '' },
  onKeyDown(event: KeyboardEvent<HTMLElement>) {
    const way = WAYS[event.key];
    const list = event.currentTarget;
    if (!way) return;
    event.preventDefault();
    const to = list.scrollTop + way[0] * list.clientHeight + way[1];
    list.scrollTop = Math.min(Math.max(to, 0), list.scrollHeight);
  },
};
