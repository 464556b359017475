import { useEffect, useRef, useState } from 'react';

/** An element and its ancestors: if it is gone when the dialog closes, the nearest ancestor gets the focus. */
function pathOf(start: Element | null): HTMLElement[] {
  const path = [];
  for (let element = start; element; element = element.parentElement) path.push(element as HTMLElement);
  return path;
}

let lastPath: HTMLElement[] = [];
document.addEventListener('focusin', ({ target }) => (lastPath = pathOf(target as Element)));

/** Nothing has the focus after Enter in a field: then it returns to that. */
const focusPath = () =>
  document.activeElement === document.body ? lastPath : pathOf(document.activeElement);

interface OpenDialog {
  /** The child of the body that holds it. */
  layer: Element;
  /** Where the focus returns. */
  path: HTMLElement[];
}

const dialogs: OpenDialog[] = [];

/** Not all screen readers heed `aria-modal`: without this, some read on in the page beneath. */
function makeRestInert(): void {
  const top = dialogs.at(-1);
  for (const layer of document.body.querySelectorAll<HTMLElement>(':scope > div'))
    layer.inert = top !== undefined && layer !== top.layer;
}

/** Focuses a control of the page, once the open dialogs have closed. */
export function focusBeneathDialogs(control: HTMLElement): void {
  if (dialogs[0]) dialogs[0].path = pathOf(control);
  else control.focus({ preventScroll: true });
}

function restoreFocus(path: HTMLElement[]): void {
  // The chosen action opened another dialog or page, which took the focus.
  if (document.activeElement !== document.body) return;
  const last = path.find((element) => element.isConnected);
  const isCovered = last?.closest('[inert]');
  const target = isCovered ? document.querySelector<HTMLElement>('main:not([inert], [inert] *)') : last;
  if (!target || target === document.body) return;
  if (target.tabIndex < 0) target.tabIndex = -1;
  target.focus({ preventScroll: true });
}

const FIRST = ['[data-initial-focus]', 'input, textarea, button:not([aria-disabled=true]), [tabindex="0"]'];

/**
 * Rendered inside a dialog: focuses the control marked `initialFocus`, or else the first one, and returns the focus when
 * the dialog closes.
 */
export function DialogFocus() {
  const place = useRef<HTMLDivElement>(null);
  // Read while rendering, before a field of the dialog can take the focus.
  const [path] = useState(focusPath);
  useEffect(() => {
    const element = place.current!.closest('[aria-modal=true]')!;
    const dialog = { layer: pathOf(element).at(-3)!, path };
    dialogs.push(dialog);
    makeRestInert();
    const first = FIRST.map((selector) => element.querySelector<HTMLElement>(selector)).find(Boolean);
    first?.focus({ preventScroll: true });
    return () => {
      dialogs.splice(dialogs.indexOf(dialog), 1);
      makeRestInert();
      // Deferred until the dialog's focus trap is gone.
      setTimeout(() => restoreFocus(dialog.path));
    };
  }, [path]);
  return <div ref={place} hidden />;
}

/** For the safe button of a dialog. */
export const initialFocus = { dataSet: { touch: '', initialFocus: '' } };

/** For backdrops. The focus trap stops at any element with a tab index, even -1; null leaves the attribute out. */
export const notFocusable = { accessible: false, tabIndex: null };
