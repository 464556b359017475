import { existsSync } from 'node:fs';
import { request as forward } from 'node:http';
import { connect } from 'node:net';
import { resolve } from 'node:path';
import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { serveAppLinks, SHARED_LINKS } from './appLinks.ts';
import { root, settings } from '../settings.ts';

/** The bundler puts a hash of the content into these names, so such a file never changes. */
const HASHED = /[.-]([0-9a-f]{8}|[0-9a-f]{32})(@\dx)?\.[\w.]+$/;

/** Serves the web app: proxied to the bundler in development, otherwise from the build. */
export async function serveWebApp(app: FastifyInstance): Promise<void> {
  const built = resolve(root, settings.webRoot);
  const servesBuild = settings.webApp && !settings.metroPort;
  const hasBuild = servesBuild && existsSync(built);
  if (servesBuild && !hasBuild)
    console.log('There is no web app yet. Build it with "npm run build:web", then start the server again.');
  if (hasBuild)
    await app.register(import('@fastify/static'), {
      root: built,
      preCompressed: true,
      cacheControl: false,
      setHeaders: (reply, path) =>
        reply.header('cache-control', HASHED.test(path) ? 'public, max-age=31536000, immutable' : 'no-cache'),
    });

  const openApp = (request: FastifyRequest, reply: FastifyReply) => {
    if (settings.metroPort) return toBundler(request, reply, '/');
    return hasBuild ? reply.sendFile('index.html') : missing(request, reply);
  };
  for (const url of SHARED_LINKS) app.get(url, openApp);

  serveAppLinks(app);

  // Proxy before the body is read, so that the bundler receives it intact.
  app.addHook('onRequest', async (request, reply) => {
    if (request.is404 && settings.metroPort && !isApi(request)) return toBundler(request, reply, request.url);
  });
  app.setNotFoundHandler((request, reply) =>
    hasBuild && request.method === 'GET' && !isApi(request) && !/\.\w+$/.test(request.url)
      ? reply.sendFile('index.html')
      : missing(request, reply),
  );
}

const isApi = (request: FastifyRequest) => /^\/api(\/|\?|$)/.test(request.url);
const missing = (_request: FastifyRequest, reply: FastifyReply) =>
  reply.code(404).send({ error_code: 'not_found' });

function toBundler(request: FastifyRequest, reply: FastifyReply, path: string): FastifyReply {
  reply.hijack();
  const { method, headers } = request.raw;
  const behind = forward({ port: settings.metroPort, host: 'localhost', method, path, headers }, (answer) => {
    reply.raw.writeHead(answer.statusCode ?? 502, answer.headers);
    answer.pipe(reply.raw);
  });
  behind.on('error', () => {
    if (reply.raw.headersSent) reply.raw.destroy();
    else reply.raw.writeHead(503, { refresh: '1' }).end('The bundler is starting…');
  });
  request.raw.pipe(behind);
  return reply;
}

/** Proxies the bundler's WebSocket, for hot reloading in development. */
export function socketToBundler(request: IncomingMessage, socket: Duplex, head: Buffer): void {
  if (!settings.metroPort) return void socket.destroy();
  const behind = connect(settings.metroPort, 'localhost', () => {
    const lines = request.rawHeaders.map((v, i) => (i % 2 ? `${v}\r\n` : `${v}: `)).join('');
    behind.write(`GET ${request.url} HTTP/1.1\r\n${lines}\r\n`);
    behind.write(head);
    behind.pipe(socket).pipe(behind);
  });
  behind.on('error', () => socket.destroy());
  socket.on('error', () => behind.destroy());
}
