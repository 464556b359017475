import i18n from '~/common/i18n';
import { Logger } from '~/common/logging';
import type { BackKey, BackKeyHandlers } from './BackKey';
import { changedForms, losesOnBack, losesOnReload, watchForms } from './changedForms';

/** An open dialog covers all pages, so Back closes it like the Escape key, as on a phone. */
function closeDialog(): boolean {
  const dialog = document.querySelector('[role="dialog"][aria-modal="true"]');
  dialog?.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape', bubbles: true }));
  return dialog !== null;
}

const isInChangedForm = () => changedForms().some((form) => !form.closest('[inert]'));

let address: string | undefined;
let depth = 0;
/** The position of the current history entry among the app's own. */
let index = 0;
let hasForwardEntries = false;
/** Back and Forward presses run one after another, and the history is left alone until all are handled. */
let queue = Promise.resolve();
let queued = 0;

const currentUrl = () => window.location.pathname + window.location.search;

function pushEntry(): void {
  window.history.pushState({ index: ++index }, '', address);
  hasForwardEntries = false;
}

/**
 * Keeps one entry beneath the current one for each step back, and one more so that Back can close a dialog on
 * the first page. A page closed by its own button leaves its entry for the next page to reuse: `history.go`
 * is asynchronous and would race with whatever the user does next.
 */
function syncHistory(): void {
  while (index <= depth) pushEntry();
  if (address && currentUrl() !== address) window.history.replaceState({ index }, '', address);
}

/** The browser asks the same when the page is reloaded or its tab is closed. */
const mayLeave = () => !losesOnBack() || window.confirm(i18n.s('common:leave_form'));

/** Resolves to false when there is nothing left to go back to. */
async function traverse(
  steps: number,
  url: string,
  { onBack, onForward }: BackKeyHandlers,
): Promise<boolean> {
  if (steps > 0) await onForward(url);
  else if (closeDialog()) pushEntry();
  else for (let step = steps; step < 0 && mayLeave(); step++) if (!(await onBack())) return false;
  return true;
}

/**
 * Skips the app's remaining entries. If it was the first site in this browser tab, the app stays as it is.
 */
function leave(): void {
  window.history.replaceState({ index }, '', address);
  window.history.go(-index - 1);
}

export const backKey: BackKey = {
  listen(handlers) {
    index = window.history.state?.index ?? 0;
    const onPopState = () => {
      const steps = (window.history.state?.index ?? 0) - index;
      const url = currentUrl();
      index += steps;
      if (steps < 0) hasForwardEntries = true;
      queued++;
      queue = queue.then(async () => {
        const stays = await traverse(steps, url, handlers).catch((error) => {
          Logger.warn('HISTORY', error);
          return true;
        });
        queued--;
        if (!stays) leave();
        else if (!queued) syncHistory();
      });
    };
    // Dialogs handle Escape themselves and stop it. In a field it dismisses a suggestion or ends a
    // composition.
    const onKey = ({ key, target }: KeyboardEvent) => {
      if (key !== 'Escape' || (target as Element).matches('input, textarea') || isInChangedForm()) return;
      handlers.onEscape();
    };
    const onUnload = (event: BeforeUnloadEvent) => {
      if (losesOnReload()) event.preventDefault();
    };
    window.addEventListener('popstate', onPopState);
    window.addEventListener('beforeunload', onUnload);
    window.addEventListener('keyup', onKey);
    const stopWatching = watchForms();
    return () => {
      window.removeEventListener('popstate', onPopState);
      window.removeEventListener('beforeunload', onUnload);
      window.removeEventListener('keyup', onKey);
      stopWatching();
    };
  },

  showAddress(uri, newDepth) {
    const hasOpenedPage = newDepth > depth;
    address = uri;
    depth = newDepth;
    if (queued) return;
    // As on any site, opening a page discards the Forward entries.
    if (hasOpenedPage && hasForwardEntries) pushEntry();
    syncHistory();
  },
};
