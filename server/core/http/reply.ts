/** Returned by a handler for any response other than JSON with status 200. */
export class Reply {
  readonly status: number;
  readonly body: unknown;
  readonly headers: Record<string, string>;

  constructor(status: number, body?: unknown, headers: Record<string, string> = {}) {
    this.status = status;
    this.body = body;
    this.headers = headers;
  }
}

/** Slow work that runs after the transaction and needs no database, such as rendering an image. */
export class DeferredReply {
  readonly work: () => Promise<unknown>;

  constructor(work: () => Promise<unknown>) {
    this.work = work;
  }
}

export const unchanged = () => new Reply(304);
export const later = (work: () => Promise<unknown>) => new DeferredReply(work);
export const redirect = (to: string) => new Reply(302, undefined, { location: to });

const YEAR = 31536000;
/** Cached as immutable: a picture's URL changes with its content. */
export const picture = (bytes: Uint8Array, type: string) =>
  new Reply(200, Buffer.from(bytes), {
    'content-type': type,
    'cache-control': `public, max-age=${YEAR}, immutable`,
    'x-content-type-options': 'nosniff',
  });

export const page = (html: string, status = 200) =>
  new Reply(status, html, {
    'content-type': 'text/html; charset=utf-8',
    'content-security-policy':
      "default-src 'none'; style-src 'unsafe-inline'; img-src 'self'; font-src 'self'; form-action 'self'",
  });

const camel = (key: string) => key.replace(/_([a-z0-9])/g, (_, letter: string) => letter.toUpperCase());

export function camelCased(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(camelCased);
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(Object.entries(value).map(([key, part]) => [camel(key), camelCased(part)]));
}
