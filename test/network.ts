import { request } from 'node:http';

declare global {
  /** Set by `environment.js`, which lists them when a test fails. Browser tests have none. */
  var refusedRequests: string[] | undefined;
}

/**
 * The network that tests use for real requests, since the native `fetch` cannot run here. It ignores the app's timeouts,
 * which run faster in tests (`app.ts`) and would end requests on a busy machine.
 */
export const network = {
  isOffline: false,

  fetch: (url: string, { method = 'GET', headers, body }: RequestInit = {}): Promise<Response> =>
    new Promise((resolve, reject) => {
      if (network.isOffline) return reject(new TypeError('Network request failed'));
      const content = Buffer.from((body ?? '') as string | Uint8Array);
      const allHeaders = { ...(headers as object), 'Content-Length': content.length };
      const sent = request(url, { method, headers: allHeaders }, (reply) => {
        const pieces: Buffer[] = [];
        reply.on('data', (piece: Buffer) => pieces.push(piece));
        reply.on('end', () => {
          const status = reply.statusCode ?? 0;
          const bytes = Buffer.concat(pieces);
          if (status >= 400) globalThis.refusedRequests?.push(`${method} ${url} ${status} ${bytes}`);
          const text = [204, 304].includes(status) ? null : new Uint8Array(bytes);
          resolve(new Response(text, { status, headers: reply.headers as Record<string, string> }));
        });
      });
      sent.once('error', reject).end(content);
    }),
};
