import { useEffect, useLayoutEffect, useRef, useState } from 'react';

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

/** Focuses a control of the page or of a dialog, once the dialogs above it have closed. */
export function focusBeneathDialogs(control: HTMLElement): void {
  const above = dialogs[dialogs.findIndex(({ layer }) => layer.contains(control)) + 1];
  if (above) above.path = pathOf(control);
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
 * Rendered inside a dialog, before its content. Unless a field there takes the focus, it focuses the control marked
 * `initialFocus`, or else the first one. When the dialog closes, it returns the focus.
 */
export function DialogFocus() {
  const place = useRef<HTMLDivElement>(null);
  // Read while rendering, before a field of the dialog can take the focus.
  const [path] = useState(focusPath);
  // A field with `autoFocus` is focused right after this, and could not be while the dialog is inert.
  useLayoutEffect(() => {
    const dialog = { layer: pathOf(place.current).at(-3)!, path };
    dialogs.push(dialog);
    makeRestInert();
    return () => {
      dialogs.splice(dialogs.indexOf(dialog), 1);
      makeRestInert();
      // Deferred until the dialog's focus trap is gone.
      setTimeout(() => restoreFocus(dialog.path));
    };
  }, [path]);
  useEffect(() => {
    const element = place.current!.closest('[aria-modal=true]')!;
    if (element.contains(document.activeElement)) return;
    const first = FIRST.map((selector) => element.querySelector<HTMLElement>(selector)).find(Boolean);
    first?.focus({ preventScroll: true });
  }, []);
  return <div ref={place} hidden />;
}

/** For the safe button of a dialog. */
export const initialFocus = { dataSet: { touch: '', initialFocus: '' } };

/** For backdrops. The focus trap stops at any element with a tab index, even -1; null leaves the attribute out. */
export const notFocusable = { accessible: false, tabIndex: null };
