const LINE = 40;
/** The share of the visible height that Page Down moves, as in Chromium. */
const PAGE = 0.875;

function scrollerAround(start: Element | null): Element | undefined {
  for (let element = start; element; element = element.parentElement) {
    const overflows = element.scrollHeight > element.clientHeight + 1;
    if (overflows && /auto|scroll/.test(getComputedStyle(element).overflowY)) return element;
  }
  return undefined;
}

/** Hit testing finds the visible pane of the top page, and nothing behind a dialog. */
const visibleScroller = () =>
  [0.5, 0.75, 0.25]
    .map((share) => scrollerAround(document.elementFromPoint(innerWidth / 2, innerHeight * share)))
    .find(Boolean);

function scroll(scroller: Element, distance: number): void {
  // An inverted list, such as a chat, is flipped vertically.
  let direction = 1;
  for (let element: Element | null = scroller; element; element = element.parentElement)
    direction *= Math.sign(new DOMMatrix(getComputedStyle(element).transform).d);
  scroller.scrollTop += distance * direction;
}

function onWheel({ clientX, ctrlKey, deltaMode, deltaY }: WheelEvent): void {
  const column = document.querySelector('[data-page]:not([inert])')?.getBoundingClientRect();
  if (ctrlKey || !column || (clientX >= column.left && clientX <= column.right)) return;
  const scroller = visibleScroller();
  if (scroller) scroll(scroller, deltaY * [1, LINE, scroller.clientHeight][deltaMode]!);
}

function onKeyDown(event: KeyboardEvent): void {
  const target = event.target as HTMLElement;
  if (event.defaultPrevented || event.ctrlKey || event.altKey || event.metaKey) return;
  const pages = { PageDown: 1, PageUp: -1 }[event.key];
  // On a control, the arrow keys belong to the control.
  const lines = target.tabIndex < 0 ? { ArrowDown: 1, ArrowUp: -1 }[event.key] : undefined;
  if (!(pages ?? lines) || target.matches('textarea') || scrollerAround(target)) return;
  const scroller = visibleScroller();
  if (!scroller) return;
  event.preventDefault();
  scroll(scroller, pages ? pages * scroller.clientHeight * PAGE : lines! * LINE);
}

/**
 * The document never scrolls; each page has a scroll view of its own. So the browser ignores the wheel beside the
 * column, and the scroll keys while the focus is outside that view.
 */
export function forwardScrolling(): () => void {
  window.addEventListener('wheel', onWheel, { passive: true });
  window.addEventListener('keydown', onKeyDown);
  return () => {
    window.removeEventListener('wheel', onWheel);
    window.removeEventListener('keydown', onKeyDown);
  };
}
