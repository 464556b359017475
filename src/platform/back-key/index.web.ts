/** An open dialog lies above all pages. Going back is to it what the Escape key is, as on a phone. */
function closeDialog(): boolean {
  const dialog = document.querySelector('[role="dialog"][aria-modal="true"]');
  dialog?.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape', bubbles: true }));
  return dialog !== null;
}

/** Going back also takes the address away, although the page may stay. */
let address: string | undefined;

/**
 * One entry of the browser's history lies above the page that the app was opened from. Going back takes it away; when
 * the app has used the press, it is laid there again.
 */
export const backKey = {
  listen(onPress: () => boolean, onEscape: () => void): () => void {
    const guard = () => window.history.pushState({ guard: true }, '', address);
    const onBack = () => {
      if (closeDialog() || onPress()) guard();
      else window.history.back();
    };
    if (!window.history.state?.guard) guard();
    // Dialogs close by this key themselves and keep it from the window. In a field it ends a suggestion or a word.
    const onKey = ({ key, target }: KeyboardEvent) => {
      if (key === 'Escape' && !(target as Element).matches('input, textarea')) onEscape();
    };
    window.addEventListener('popstate', onBack);
    window.addEventListener('keyup', onKey);
    return () => {
      window.removeEventListener('popstate', onBack);
      window.removeEventListener('keyup', onKey);
    };
  },

  /** The address bar follows the page on top, so that a reload or a bookmark comes back to it. */
  showAddress(uri: string): void {
    address = uri;
    if (window.location.pathname + window.location.search === uri) return;
    window.history.replaceState(window.history.state, '', uri);
  },
};
