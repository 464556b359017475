import { settings } from '../settings.ts';

let ofRequest: string | null = null;

/** The site's base URL. Falls back to the request's origin, so that a phone on the LAN can load pictures. */
export const siteRoot = () => settings.publicUrl ?? ofRequest ?? `http://localhost:${settings.port}`;

/** The base URL for emails. Never taken from the request, whose Host header can be forged. */
export const ownRoot = () => settings.publicUrl ?? `http://localhost:${settings.port}`;

export const apiRoot = () => `${siteRoot()}/api`;

export function withSiteRoot<T>(root: string, act: () => T): T {
  const before = ofRequest;
  ofRequest = root;
  try {
    return act();
  } finally {
    ofRequest = before;
  }
}
