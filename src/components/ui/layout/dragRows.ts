/** A shorter mouse movement counts as a click. */
const CLICK_TOLERANCE = 5;
/** Dragging this fraction of a page turns it. */
const TURN = 0.15;
/** How long a page takes to settle. */
const SNAP_DURATION = 400;

/** The element's horizontally scrolling ancestor, if any. */
function rowAround(target: EventTarget | null): HTMLElement | null {
  let element = target instanceof HTMLElement || target instanceof SVGElement ? target.parentElement : null;
  for (; element; element = element.parentElement)
    if (
      element.scrollWidth > element.clientWidth + 1 &&
      /auto|scroll/.test(getComputedStyle(element).overflowX)
    )
      return element;
  return null;
}

/** Suppresses the unintended click that ends a drag. */
function ignoreClick(): void {
  const stop = (event: Event) => {
    event.stopPropagation();
    event.preventDefault();
  };
  document.addEventListener('click', stop, { capture: true, once: true });
  setTimeout(() => document.removeEventListener('click', stop, true));
}

/** Horizontal rows have no scroll bar, so they must be draggable with a mouse as well as by touch. */
function startDragging({ button, clientX: start, pointerType, target }: PointerEvent): void {
  const isField = target instanceof Element && target.matches('input, textarea');
  const row = pointerType === 'mouse' && button === 0 && !isField ? rowAround(target) : null;
  if (!row) return;
  const from = row.scrollLeft;
  const hasPages = getComputedStyle(row).scrollSnapType !== 'none';
  let isDragging = false;

  const move = (event: PointerEvent) => {
    // The button was released outside the window.
    if (!event.buttons) return end();
    const way = start - event.clientX;
    if (!isDragging && Math.abs(way) < CLICK_TOLERANCE) return;
    isDragging = true;
    row.style.scrollSnapType = 'none';
    row.style.userSelect = 'none';
    row.scrollLeft = from + way;
  };
  const end = () => {
    document.removeEventListener('pointermove', move);
    document.removeEventListener('pointerup', end);
    document.removeEventListener('pointercancel', end);
    if (!isDragging) return;
    ignoreClick();
    row.style.userSelect = '';
    const width = row.clientWidth;
    const way = (row.scrollLeft - from) / width;
    const turned = Math.abs(way) > TURN ? Math.sign(way) * Math.ceil(Math.abs(way)) : 0;
    // The scroll view overrides `scrollTo` with a different signature.
    if (hasPages) row.scroll({ left: (Math.round(from / width) + turned) * width, behavior: 'smooth' });
    setTimeout(() => (row.style.scrollSnapType = ''), hasPages ? SNAP_DURATION : 0);
  };
  document.addEventListener('pointermove', move);
  document.addEventListener('pointerup', end);
  document.addEventListener('pointercancel', end);
}

export function dragRows(): void {
  document.addEventListener('pointerdown', startDragging);
  // Otherwise the browser would drag images and links instead of the row.
  document.addEventListener('dragstart', (event) => rowAround(event.target) && event.preventDefault());
}
