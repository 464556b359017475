import { createServer } from 'node:http';
import Fastify, { type FastifyError, type FastifyInstance, type FastifyReply } from 'fastify';
import { NEXT_PART_HEADER } from '../../../contract/index.ts';
import { acceptLive } from '../live/broker.ts';
import { Call } from './call.ts';
import { invalid, Refusal } from './errors.ts';
import { settings } from '../settings.ts';
import { socketToBundler } from './web.ts';
import { BODY_LIMIT } from './limits.ts';

/** Lists of ids and hashes make URLs long. */
const LONGEST_HEADERS = 32 * 1024;
/**
 * Milliseconds. Phones and proxies send the next request over a connection that was idle for up to a minute, and lose it
 * if the server closes the connection meanwhile.
 */
const KEEP_ALIVE = 72_000;

const CORS = {
  'access-control-allow-origin': '*',
  'access-control-allow-methods': 'GET, POST, PUT, DELETE',
  'access-control-allow-headers': 'Authorization, Content-Type, Idempotency-Key, X-Version, x-output-casing',
  'access-control-expose-headers': NEXT_PART_HEADER,
  'access-control-max-age': '3600',
};

function noSchemas(): never {
  throw new Error('Calls have no schemas.');
}

/** Sets up HTTP: limits, CORS, body parsing, error handling and logging. Independent of the domains. */
export async function transport(): Promise<FastifyInstance> {
  const app = Fastify({
    bodyLimit: BODY_LIMIT.open,
    trustProxy: settings.trustedProxies || false,
    routerOptions: { maxParamLength: 500 },
    // `Input` does the validation. These stubs keep Fastify from loading its schema compilers at start.
    schemaController: { compilersFactory: { buildValidator: noSchemas, buildSerializer: noSchemas } },
    // A malformed URL: API clients get a 400, and browsers are redirected to the app.
    frameworkErrors(_error, request, reply: FastifyReply) {
      if (request.url.startsWith('/api')) reply.code(400).send({ error_code: 'failed_validation' });
      else reply.redirect('/');
    },
    serverFactory(handler) {
      const server = createServer({ maxHeaderSize: LONGEST_HEADERS, keepAliveTimeout: KEEP_ALIVE }, handler);
      server.on('upgrade', (request, socket, head) =>
        (request.url === '/live' ? acceptLive : socketToBundler)(request, socket, head),
      );
      return server;
    },
  });

  // Level 4 shrinks the bundle and lists to a third. Higher levels cost more time than they save on a LAN.
  await app.register(import('@fastify/compress'), { encodings: ['gzip'], zlibOptions: { level: 4 } });

  const parseJson = app.getDefaultJsonParser('error', 'error');
  app.addContentTypeParser('application/json', { parseAs: 'string' }, (request, body, done) =>
    body === '' ? done(null, {}) : parseJson(request, body as string, done),
  );
  app.addContentTypeParser(
    'application/x-www-form-urlencoded',
    { parseAs: 'string' },
    (_request, body, done) => done(null, Object.fromEntries(new URLSearchParams(body as string))),
  );
  app.addContentTypeParser('*', { parseAs: 'buffer' }, (_request, body, done) => done(null, body));

  app.addHook('onRequest', async (request, reply) => {
    if (!/^\/(api|maps)\b/.test(request.url)) return;
    reply.headers({ ...CORS, 'cache-control': 'no-store' });
    if (request.method === 'OPTIONS') return reply.code(204).send();
  });

  // The upload endpoint accepts large bodies without a session, so they must never reach a parser.
  app.addHook('onRequest', async ({ routeOptions, headers }) => {
    const isParsed = /json|urlencoded/i.test(headers['content-type'] ?? '');
    if (isParsed && routeOptions.bodyLimit === BODY_LIMIT.upload) throw invalid('not_a_picture');
  });

  app.setErrorHandler((error: FastifyError | Refusal, request, reply) => {
    if (error instanceof Refusal) return reply.code(error.status).send(error.body);
    if (error.statusCode && error.statusCode < 500)
      return reply.code(error.statusCode).send({ error_code: 'failed_validation' });
    // A client that hangs up during a compressed response is no fault of the server.
    if (error.code !== 'ERR_STREAM_PREMATURE_CLOSE')
      console.error(`${request.method} ${request.routeOptions.url} failed.`, error.stack);
    return reply.code(500).send({ error_code: 'unexpected' });
  });

  // Logs only the route pattern, not the URL, headers or body, to keep secrets out of the log.
  app.addHook('onResponse', async (request, reply) => {
    if (!settings.log || !request.routeOptions.url?.startsWith('/api')) return;
    const user = new Call(request).visitor?.user.id ?? '-';
    const time = Math.round(reply.elapsedTime);
    console.log(`${request.method} ${request.routeOptions.url} ${reply.statusCode} ${time} ms user ${user}`);
  });
  return app;
}
