import type { FastifyInstance, FastifyReply } from 'fastify';
import { NEXT_PART_HEADER } from '../../../contract/index.ts';
import { actingAs } from '../auth/actor.ts';
import { Call, type HandlerRequest } from './call.ts';
import { transaction } from '../data/db.ts';
import { countBytes } from './dailyLimits.ts';
import { InProcessRouter } from './inProcess.ts';
import { camelCased, DeferredReply, Reply } from './reply.ts';
import { once } from './repeats.ts';
import { withSiteRoot } from './site.ts';
import { cleanJson } from './input.ts';
import { BODY_LIMIT } from './limits.ts';
import { limiter } from '../limiter.ts';

type Handler<P> = (call: Call, prepared: P) => unknown;

interface Add {
  /** The handler runs synchronously in one transaction. It returns the response body, or nothing for 204. */
  (path: string, handler: Handler<void>): void;
  /** `prepare` does the slow work before the transaction: password hashes, pictures. */
  <P>(path: string, prepare: (call: Call) => Promise<P>, handler: Handler<P>): void;
}

interface Methods {
  get: Add;
  post: Add;
  put: Add;
  del: Add;
}

/** The router on which a domain's `routes.ts` registers its endpoints. */
export interface Routes extends Methods {
  /** Endpoints that need no session. */
  open: Methods;
  /** Endpoints whose JSON body includes a Base64 picture. */
  withPicture: Methods;
  /** Raw uploads to a signed URL, without a session. */
  upload: Methods;
  /** Pages and redirects outside /api, such as /faq. */
  web: Methods;
  calls: InProcessRouter;
}

/**
 * Hashing passwords and processing pictures takes whole processor cores, so one network address gets only a
 * few at a time, and never keeps others waiting.
 */
const inTurn = limiter(2);
const atOnce: typeof inTurn = (_address, task) => task();

const rootOf = (request: HandlerRequest) => `${request.protocol}://${request.host}`;

async function send(reply: FastifyReply, result: unknown, camelCase: boolean): Promise<FastifyReply> {
  if (result instanceof DeferredReply)
    return send(reply, await inTurn(reply.request.ip, result.work), camelCase);
  if (result instanceof Reply) {
    reply.code(result.status).headers(result.headers);
    return result.body === undefined ? reply.send() : send(reply, result.body, camelCase);
  }
  if (result === undefined) return reply.code(reply.statusCode === 200 ? 204 : reply.statusCode).send();
  if (Buffer.isBuffer(result) || reply.hasHeader('content-type')) return reply.send(result);
  // Serialise strings and null as JSON too, because the app parses every response.
  return reply
    .header('content-type', 'application/json; charset=utf-8')
    .send(JSON.stringify(camelCase ? camelCased(result) : result));
}

/** Uploads have no session. They are counted where they are stored. */
function countBody(request: HandlerRequest): void {
  const visitor = request.method === 'GET' ? null : new Call(request).visitor;
  if (!visitor) return;
  const length = request.headers['content-length'] ?? JSON.stringify(request.body ?? '').length;
  countBytes(visitor.user.id, Number(length));
}

function methods(
  app: FastifyInstance,
  calls: InProcessRouter,
  prefix: string,
  open: boolean,
  bodyLimit: number,
): Methods {
  const adder =
    (method: string): Add =>
    <P>(path: string, ...steps: [Handler<P>] | [(call: Call) => Promise<P>, Handler<P>]) => {
      const handler = steps.at(-1) as Handler<P>;
      const prepare = steps.length > 1 ? (steps[0] as (call: Call) => Promise<P>) : null;
      const answer = (run: typeof inTurn) => async (request: HandlerRequest) => {
        request.body = cleanJson(request.body);
        const prepared = (prepare && (await run(request.ip, () => prepare(new Call(request))))) as P;
        // A new call, because the session may have ended in the meantime.
        const call = new Call(request);
        if (!open) void call.viewer;
        const handle = () => once(call, () => handler(call, prepared));
        const act = () => actingAs(call.visitor?.user.id ?? null, handle);
        const result = withSiteRoot(rootOf(request), () => transaction(act));
        const { next } = call.input;
        return next == null ? result : new Reply(200, result, { [NEXT_PART_HEADER]: String(next) });
      };
      calls.add(method, prefix + path, answer(atOnce));
      app.route({
        method,
        url: prefix + path,
        // Link preview crawlers send HEAD requests for pages, but never to the API.
        exposeHeadRoute: prefix === '',
        bodyLimit,
        // Authenticate before the body is read, so that anonymous clients can't force a large parse.
        onRequest: open ? [] : [async (request) => void new Call(request).viewer],
        handler: async (request, reply) => {
          countBody(request);
          return send(
            reply,
            await answer(inTurn)(request),
            request.headers['x-output-casing'] === 'camelCase',
          );
        },
      });
    };
  return { get: adder('GET'), post: adder('POST'), put: adder('PUT'), del: adder('DELETE') };
}

export function routesOf(app: FastifyInstance): Routes {
  const calls = new InProcessRouter();
  return {
    ...methods(app, calls, '/api', false, BODY_LIMIT.signedIn),
    withPicture: methods(app, calls, '/api', false, BODY_LIMIT.base64),
    upload: methods(app, calls, '/api', true, BODY_LIMIT.upload),
    open: methods(app, calls, '/api', true, BODY_LIMIT.open),
    web: methods(app, calls, '', true, BODY_LIMIT.open),
    calls,
  };
}
