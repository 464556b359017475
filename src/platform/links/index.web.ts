/** A script in a link would run with the rights of the page. */
const SCRIPTS = new Set(['javascript:', 'data:', 'vbscript:', 'blob:']);

/** Read at once: the address bar soon follows the open pages, and whoever has to log in first needs the link after it. */
const launchLink = window.location?.href ?? null;

export const links = {
  /** The link that launched the app. */
  launch: async (): Promise<string | null> => launchLink,
  /** Links that reach the running app. A browser opens each in a page of its own. */
  listen:
    (_onLink: (url: string) => void): (() => void) =>
    () => {},
  /** Hands an address to the app that is made for it; fails when there is none. */
  async open(url: string): Promise<void> {
    const { protocol, href } = new URL(url, window.location.href);
    if (SCRIPTS.has(protocol)) throw new Error(`Not an address to open: ${protocol}`);
    if (protocol.startsWith('http')) window.open(href, '_blank', 'noopener');
    else window.location.href = href;
  },
  /** The app's own page in the system's settings. Browsers have one beside the address and let no page open it. */
  async openSettings(): Promise<void> {},
};
