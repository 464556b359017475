/**
 * One entry of the browser's history lies above the page that the app was opened from. Going back takes it away; when
 * the app has used the press, it is laid there again.
 */
export const backKey = {
  listen(onPress: () => boolean): () => void {
    const guard = () => window.history.pushState({ guard: true }, '');
    const onBack = () => {
      if (onPress()) guard();
      else window.history.back();
    };
    if (!window.history.state?.guard) guard();
    window.addEventListener('popstate', onBack);
    return () => window.removeEventListener('popstate', onBack);
  },

  /** The address bar follows the page on top, so that a reload or a bookmark comes back to it. */
  showAddress(uri: string): void {
    if (window.location.pathname + window.location.search === uri) return;
    window.history.replaceState(window.history.state, '', uri);
  },
};
