import { useEffect, useState } from 'react';

/** An element and its ancestors: if it is gone when the dialog closes, the nearest ancestor gets the focus. */
function pathOf(start: Element | null): HTMLElement[] {
  const path = [];
  for (let element = start; element; element = element.parentElement) path.push(element as HTMLElement);
  return path;
}

let lastPath: HTMLElement[] = [];
document.addEventListener('focusin', ({ target }) => (lastPath = pathOf(target as Element)));

/** Nothing has the focus after Enter in a field, or while the pressed button is busy: then it returns to those. */
const focusPath = () =>
  document.activeElement === document.body ? lastPath : pathOf(document.activeElement);

function restoreFocus(path: HTMLElement[]): void {
  // The chosen action opened another dialog or page, which took the focus.
  if (document.activeElement !== document.body) return;
  const target = path.find((element) => element.isConnected);
  if (!target || target === document.body) return;
  if (target.tabIndex < 0) target.tabIndex = -1;
  target.focus({ preventScroll: true });
}

/** Rendered inside a dialog: focuses the control marked `initialFocus`, and returns the focus when the dialog closes. */
export function DialogFocus() {
  // Read while rendering, before a field of the dialog can take the focus.
  const [path] = useState(focusPath);
  useEffect(() => {
    const dialog = [...document.querySelectorAll('[aria-modal=true]')].at(-1);
    dialog?.querySelector<HTMLElement>('[data-initial-focus]')?.focus({ preventScroll: true });
    // Deferred until the dialog's focus trap is gone.
    return () => void setTimeout(() => restoreFocus(path));
  }, [path]);
  return null;
}

/** For the safe button of a dialog. Without one, the first control gets the focus. */
export const initialFocus = { dataSet: { touch: '', initialFocus: '' } };

/** For backdrops. The focus trap stops at any element with a tab index, even -1; null leaves the attribute out. */
export const notFocusable = { accessible: false, tabIndex: null };
