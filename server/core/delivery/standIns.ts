import { generateKeyPairSync } from 'node:crypto';
import { createServer, type IncomingHttpHeaders, type ServerHttp2Stream, type Settings } from 'node:http2';
import type { AddressInfo } from 'node:net';
import { text } from 'node:stream/consumers';
import { jwtVerify } from 'jose';
import { SMTPServer } from 'smtp-server';
import type { AppleKey } from './apple.ts';
import type { FirebaseKey } from './firebase.ts';

/** A real SMTP server. `refuse` returns the code for an address that it doesn't take, such as 550. */
export async function mailServer(refuse: (address: string) => number | undefined = () => undefined) {
  const mails: string[] = [];
  const server = new SMTPServer({
    authOptional: true,
    disabledCommands: ['STARTTLS'],
    onRcptTo({ address }, _session, done) {
      const responseCode = refuse(address);
      done(responseCode ? Object.assign(new Error(`${address} is refused`), { responseCode }) : null);
    },
    onData: (stream, _session, done) => void text(stream).then((mail) => done(void mails.push(mail))),
  });
  const { port } = await new Promise<AddressInfo>((resolve) => {
    server.listen(0, '127.0.0.1', () => resolve(server.server.address() as AddressInfo));
  });
  return {
    url: `smtp://127.0.0.1:${port}`,
    mails,
    close: () => new Promise<void>((done) => server.close(done)),
  };
}

type Answer = [status: number, body: object];
type Handler = (headers: IncomingHttpHeaders & { ':path'?: string }, body: string) => Promise<Answer>;

async function http2Server(handle: Handler, settings?: Settings) {
  const server = createServer({ settings });
  server.on('stream', async (stream: ServerHttp2Stream, headers) => {
    const [status, body] = await handle(headers, await text(stream));
    stream.respond({ ':status': status });
    stream.end(JSON.stringify(body));
  });
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  const url = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  return { url, close: () => new Promise<void>((done) => server.close(() => done())) };
}

/** Both services take 4 KB. */
const isTooLong = (payload: object) => Buffer.byteLength(JSON.stringify(payload)) > 4096;

export interface Received {
  token: string;
  /** What the phone gets. */
  payload: any;
}
/** What the service answers for a token that it doesn't serve. */
type Refuse = (token: string) => [status: number, code: string] | undefined;

export async function firebaseServer(refuse: Refuse = () => undefined) {
  const pushes: Received[] = [];
  const { publicKey, privateKey } = generateKeyPairSync('rsa', { modulusLength: 2048 });
  const server = await http2Server(async ({ ':path': path, authorization }, body) => {
    if (path === '/token') {
      const assertion = new URLSearchParams(body).get('assertion')!;
      await jwtVerify(assertion, publicKey, { issuer: key.email, audience: key.tokenUrl });
      return [200, { access_token: 'let-me-in', expires_in: 3599 }];
    }
    const { token, ...payload } = JSON.parse(body).message;
    const isText = Object.values(payload.data).every((value) => typeof value === 'string');
    const isKnown = authorization === 'Bearer let-me-in' && path === '/v1/projects/town/messages:send';
    const refusal = !isKnown
      ? [401, '']
      : !isText || isTooLong(payload)
        ? [400, 'INVALID_ARGUMENT']
        : refuse(token);
    if (refusal) return [refusal[0] as number, { error: { details: [{ errorCode: refusal[1] }] } }];
    pushes.push({ token, payload });
    return [200, { name: 'projects/town/messages/1' }];
  });
  const key: FirebaseKey = {
    project: 'town',
    email: 'server@town.example.com',
    key: privateKey,
    tokenUrl: `${server.url}/token`,
  };
  return { ...server, key, pushes };
}

export async function appleServer(app: string, refuse: Refuse = () => undefined) {
  const pushes: Received[] = [];
  const { publicKey, privateKey } = generateKeyPairSync('ec', { namedCurve: 'P-256' });
  const key: AppleKey = { key: privateKey, keyId: 'ABC123DEFG', teamId: 'DEF123GHIJ' };
  // A new connection may carry one request at a time, until Apple has accepted a first push.
  const settings = { maxConcurrentStreams: 1 };
  const server = await http2Server(async (headers, body) => {
    const token = decodeURIComponent(headers[':path']!.replace('/3/device/', ''));
    const payload = JSON.parse(body);
    await jwtVerify(headers.authorization!.replace('bearer ', ''), publicKey, { issuer: key.teamId });
    const refusal =
      headers['apns-topic'] !== app || headers['apns-push-type'] !== 'alert'
        ? [400, 'DeviceTokenNotForTopic']
        : isTooLong(payload)
          ? [413, 'PayloadTooLarge']
          : refuse(token);
    if (refusal) return [refusal[0] as number, { reason: refusal[1] }];
    pushes.push({ token, payload });
    return [200, {}];
  }, settings);
  return { ...server, key, pushes };
}
