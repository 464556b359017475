/** Not text fields: with the focus, they would open a phone's keyboard. */
const CONTROLS = 'button, a, [tabindex="0"]:not(input, textarea)';
/** Lists lay out their rows anew when one has gone. */
const LAID_OUT = 100;

const REMEMBERED = ['focusin', 'click'];
const SCROLLED = ['wheel', 'touchmove'];

const centerOf = (element: Element) => {
  const { left, top, width, height } = element.getBoundingClientRect();
  return { x: left + width / 2, y: top + height / 2 };
};

/**
 * A control can go away when it is pressed: a request that is answered leaves its list. The browser then drops the
 * focus, and screen readers start again at the top. This moves it to what has taken the control's place, such as the same
 * button of the next request.
 */
export function keepFocus(page: HTMLElement): () => void {
  let last: { control: Element; x: number; y: number } | undefined;
  const remember = ({ target }: Event) => {
    const control = (target as Element).closest(CONTROLS);
    last = control ? { control, ...centerOf(control) } : undefined;
  };
  // Rows that are scrolled away leave the page too.
  const forget = () => (last = undefined);
  const isLost = () => document.activeElement === document.body && last?.control.isConnected === false;
  const recover = () => {
    if (!isLost()) return;
    const distance = (control: Element) => {
      const { x, y } = centerOf(control);
      return Math.hypot(x - last!.x, y - last!.y);
    };
    const controls = [...page.querySelectorAll<HTMLElement>(CONTROLS)].filter(
      (control) =>
        control.getClientRects().length > 0 &&
        getComputedStyle(control).visibility === 'visible' &&
        !control.closest('[inert], [aria-disabled=true]'),
    );
    const nearest = controls.toSorted((a, b) => distance(a) - distance(b))[0];
    nearest?.focus({ preventScroll: true });
  };
  const observer = new MutationObserver(() => isLost() && setTimeout(recover, LAID_OUT));
  observer.observe(page, { childList: true, subtree: true });
  for (const type of REMEMBERED) page.addEventListener(type, remember);
  for (const type of SCROLLED) page.addEventListener(type, forget, { passive: true });
  return () => {
    observer.disconnect();
    for (const type of REMEMBERED) page.removeEventListener(type, remember);
    for (const type of SCROLLED) page.removeEventListener(type, forget);
  };
}
