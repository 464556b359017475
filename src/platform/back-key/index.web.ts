/**
 * One entry of the browser's history lies above the page that the app was opened from. Going back takes it away; when
 * the app has used the press, it is laid there again.
 */
export const backKey = {
  listen(onPress: () => boolean, onEscape: () => void): () => void {
    const guard = () => window.history.pushState({ guard: true }, '');
    const onBack = () => {
      if (onPress()) guard();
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
    if (window.location.pathname + window.location.search === uri) return;
    window.history.replaceState(window.history.state, '', uri);
  },
};
