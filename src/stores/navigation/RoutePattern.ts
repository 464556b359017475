import { urlDecoded } from '~/common/utilities';

type Parameters = Record<string, string>;

/**
 * A route pattern, such as "/overlays/meet-detail/:meetId(/:tab)". A parameter matches one whole segment, a
 * part in parentheses is optional, and the entire path must match.
 */
export class RoutePattern {
  private readonly expression: RegExp;

  constructor(pattern: string) {
    const source = pattern
      .replaceAll(/[.*+?^${}|[\]\\]/g, '\\$&')
      .replaceAll('(', '(?:')
      .replaceAll(')', ')?')
      .replaceAll(/:(\w+)/g, '(?<$1>[^/?]+)');
    this.expression = new RegExp(`^${source}$`);
  }

  match(path: string): Parameters | null {
    const found = this.expression.exec(path);
    if (!found) return null;
    const parameters: Parameters = {};
    for (const [name, value] of Object.entries(found.groups ?? {}))
      if (value !== undefined) parameters[name] = urlDecoded(value);
    return parameters;
  }
}
