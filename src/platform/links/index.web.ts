import { leaveUnasked } from '../back-key/changedForms';

/** These protocols could run a script with the page's privileges. */
const SCRIPTS = new Set(['javascript:', 'data:', 'vbscript:', 'blob:']);

/**
 * Read at startup, because navigation soon changes the URL and a user who must sign in first needs the link
 * afterwards.
 */
const launchLink = window.location?.href ?? null;

export const links = {
  /** The link that launched the app. */
  launch: async (): Promise<string | null> => launchLink,
  /** Does nothing, because a browser opens each link as a new page load. */
  listen:
    (_onLink: (url: string) => void): (() => void) =>
    () => {},
  /** Opens a URL in the browser or in the app that handles it. Rejects URLs that could run a script. */
  async open(url: string): Promise<void> {
    const { protocol, href } = new URL(url, window.location.href);
    if (SCRIPTS.has(protocol)) throw new Error(`Not an address to open: ${protocol}`);
    if (protocol.startsWith('http')) window.open(href, '_blank', 'noopener');
    else {
      leaveUnasked();
      window.location.href = href;
    }
  },
  /** Does nothing, because a page cannot open the browser's site settings. */
  async openSettings(): Promise<void> {},
};
