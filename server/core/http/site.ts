import { settings } from '../settings.ts';

let ofRequest: string | null = null;

/** Where the site is reached: as the caller reached it, so that a phone in the same network finds its pictures. */
export const siteRoot = () => settings.publicUrl ?? ofRequest ?? `http://localhost:${settings.port}`;

/** For mails: whoever asks for one may have made up the address of the request. */
export const ownRoot = () => settings.publicUrl ?? `http://localhost:${settings.port}`;

export const apiRoot = () => `${siteRoot()}/api`;

export function reachedAs<T>(root: string, act: () => T): T {
  const before = ofRequest;
  ofRequest = root;
  try {
    return act();
  } finally {
    ofRequest = before;
  }
}
