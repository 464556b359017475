const LINE = 40;
const ALMOST_A_PAGE = 0.9;

/** By how much a key moves the view. */
function way({ key }: KeyboardEvent, { clientHeight, scrollHeight }: HTMLElement): number {
  const ways: Record<string, number> = {
    ArrowUp: -LINE,
    ArrowDown: LINE,
    PageUp: -clientHeight * ALMOST_A_PAGE,
    PageDown: clientHeight * ALMOST_A_PAGE,
    Home: -scrollHeight,
    End: scrollHeight,
  };
  return ways[key] ?? 0;
}

/** A list that grows upwards stands on its head. Browsers turn the finger's way with it, but not the wheel and the keys. */
export function followReversed(list: HTMLElement): () => void {
  const roll = (event: WheelEvent) => {
    if (event.ctrlKey || Math.abs(event.deltaX) > Math.abs(event.deltaY)) return;
    event.preventDefault();
    const unit = event.deltaMode === WheelEvent.DOM_DELTA_LINE ? LINE : 1;
    list.scrollTop -= event.deltaY * unit;
  };
  const press = (event: KeyboardEvent) => {
    const by = way(event, list);
    if (!by) return;
    event.preventDefault();
    list.scrollTop -= by;
  };
  list.addEventListener('wheel', roll, { passive: false });
  list.addEventListener('keydown', press);
  return () => {
    list.removeEventListener('wheel', roll);
    list.removeEventListener('keydown', press);
  };
}
