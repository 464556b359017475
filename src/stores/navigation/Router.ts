import { parseQuery } from './query';
import type { Route } from './Route';

/** Resolves a URI to the first route in the table whose pattern matches. */
export class Router {
  routes: readonly Route[] = [];

  init(routes: readonly Route[]): void {
    this.routes = routes;
  }

  handle(uri: string) {
    const cut = uri.indexOf('?');
    const path = cut < 0 ? uri : uri.slice(0, cut);
    for (const route of this.routes) {
      const match = route.match(path);
      if (match) return { route, match, query: cut < 0 ? {} : parseQuery(uri.slice(cut)) };
    }
    return null;
  }

  /** Whether a link or a reload may open this URI. */
  isAddressable(uri: string): boolean {
    return this.handle(uri)?.route.addressable ?? false;
  }
}
