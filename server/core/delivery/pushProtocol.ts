import { connect, type ClientHttp2Session } from 'node:http2';

const IDLE = 60_000;
const TIMEOUT = 20_000;

/** Seconds for which a push service keeps a message for a phone that is off. */
export const KEPT_FOR_PHONE = 24 * 3600;

/** "gone": the app was removed, or the phone has another token by now. "refused": no further attempt can succeed. */
export interface Outcome {
  kind: 'sent' | 'gone' | 'refused' | 'failed';
  /** For the log, without an address or text. */
  reason: string;
}

interface Response {
  status: number;
  text: string;
}

/** Keeps one HTTP/2 connection open, over which a push service takes many messages at once. */
export function http2Client(origin: string) {
  let session: ClientHttp2Session | undefined;

  function connected(): ClientHttp2Session {
    if (session && !session.closed && !session.destroyed) return session;
    // Apple closes a connection that brings more than one request before it has named its own limit.
    const opened = connect(origin, { peerMaxConcurrentStreams: 1 });
    // Its requests fail with the same error.
    opened.on('error', () => {}).on('goaway', () => opened.close());
    // Networks drop idle connections without telling either side.
    opened.setTimeout(IDLE, () => opened.close());
    return (session = opened);
  }

  return {
    post: (path: string, headers: object, body: string) =>
      new Promise<Response>((resolve, reject) => {
        const used = connected();
        const request = used.request({ ':method': 'POST', ':path': path, ...headers });
        let status = 0;
        let text = '';
        request.setEncoding('utf8').on('response', (received) => (status = Number(received[':status'])));
        request.on('data', (piece: string) => (text += piece)).on('error', reject);
        request.on('close', () => (status ? resolve({ status, text }) : reject(new Error('no response'))));
        request.setTimeout(TIMEOUT, () => used.destroy());
        request.end(body);
      }),
    close: () => session?.close(),
  };
}

const GONE = new Set(['UNREGISTERED', 'Unregistered', 'ExpiredToken']);
const REFUSED = new Set([400, 413]);

/** Of a request to either push service. */
export function pushOutcome({ status, text }: Response): Outcome {
  const code = /"(?:errorCode|reason)": ?"(\w+)"/.exec(text)?.[1] ?? '';
  const reason = `${status} ${code}`.trim();
  if (status === 200) return { kind: 'sent', reason };
  return { kind: GONE.has(code) ? 'gone' : REFUSED.has(status) ? 'refused' : 'failed', reason };
}

/** Caches the result of `make` for `life` milliseconds. A failure isn't cached. */
export function cachedFor<T>(life: number, make: () => Promise<T>): () => Promise<T> {
  let made: Promise<T> | undefined;
  let end = 0;
  return () => {
    if (!made || performance.now() > end) {
      end = performance.now() + life;
      made = make();
      made.catch(() => (made = undefined));
    }
    return made;
  };
}
