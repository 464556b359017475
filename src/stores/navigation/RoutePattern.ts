type Parameters = Record<string, string>;

/**
 * The pattern of a route: "/overlays/meet-detail/:meetId(/:tab)". A name takes one whole segment, a part in
 * parentheses may be absent as a whole, and the path must fit from its first character to its last.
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
      if (value !== undefined) parameters[name] = decode(value);
    return parameters;
  }
}

function decode(value: string): string {
  try {
    return decodeURIComponent(value);
  } catch {
    return value;
  }
}
