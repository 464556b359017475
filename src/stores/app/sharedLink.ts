// By its own path, so that browser tests can read the patterns in Node, without the app's platform.
import { urlDecoded } from '~/common/utilities/urls';

/** The patterns of shared links, in matching order. They match under any base path. */
export const LINK_FORMS = {
  meet: /\/m\/(.+)$/i,
  competition: /\/c\/(.+)$/i,
  club: /\/clubs\/@(.+)$/i,
  player: /\/players\/@(.+)$/i,
  channel: /\/channels\/@?(.+)$/i,
  post: /\/content\/(.+)$/i,
  schedule: /\/s\/([^/]+)(?:\/next)?$/i,
  page: /^\w+:\/\/[^/]+(\/(?:screens|overlays)\/.+)$/,
};

type Form = keyof typeof LINK_FORMS;

export interface SharedLink {
  address: string;
  /** The value captured by each pattern that matches. */
  found: { form: Form; value: string }[];
  /**
   * Only the tab and the access token are passed on, since other parameters could override the page's own.
   */
  query: string;
}

export function readLink(link: string): SharedLink {
  const [whole = ''] = link.split('#');
  const [path = '', ...queries] = whole.split('?');
  const address = path.replace(/\/+$/, '');
  const pieces = queries.at(-1)?.split('&') ?? [];
  const found = Object.entries(LINK_FORMS).flatMap(([form, pattern]) => {
    const value = pattern.exec(address)?.[1];
    return value ? [{ form: form as Form, value }] : [];
  });
  return { address, found, query: pieces.filter((piece) => /^(at|tab)=/.test(piece)).join('&') };
}

/** Some apps wrap the links that they open. The real URL is in a JSON parameter. */
export function unwrapLink(link: string): string {
  const wrapped = /al_applink_data=([^&#]*)/.exec(link)?.[1];
  if (!wrapped) return link;
  try {
    const { target_url } = JSON.parse(urlDecoded(wrapped));
    return typeof target_url === 'string' ? target_url : link;
  } catch {
    return link;
  }
}

export const hostOf = (link: string) => /^\w+:\/\/([^/?#]+)/.exec(link)?.[1]?.toLowerCase();
