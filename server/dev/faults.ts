import { setTimeout as wait } from 'node:timers/promises';
import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { Input } from '../core/http/input.ts';

interface Fault {
  method: string | null;
  /** Without "/api". "*" is a wildcard. */
  path: RegExp;
  times: number;
  /** The status to respond with instead. 0 drops the connection, and null keeps the real response. */
  status: number | null;
  /** Milliseconds. */
  delay: number;
  /** Run the handler before failing, to simulate a lost response. */
  after: boolean;
}

let faults: Fault[] = [];
const struck = new WeakMap<FastifyRequest, Fault>();

const pattern = (path: string) =>
  new RegExp(`^${path.replace(/[.+?^${}()|[\]\\]/g, '\\$&').replaceAll('*', '.*')}$`);

export function setFaults(wanted: Input[]): void {
  faults = wanted.map((fault) => ({
    method: fault.text('method'),
    path: pattern(fault.text('path') ?? '*'),
    times: fault.integer('times') ?? 1,
    status: fault.integer('status'),
    delay: fault.integer('delay') ?? 0,
    after: fault.flag('after') ?? false,
  }));
}

function next(request: FastifyRequest): Fault | undefined {
  const path = request.url.replace(/^\/api/, '').replace(/\?.*/, '');
  const fault = faults.find(
    (each) => each.times > 0 && (each.method ?? request.method) === request.method && each.path.test(path),
  );
  if (fault) fault.times--;
  return fault;
}

export function faultyConnection(app: FastifyInstance): void {
  app.addHook('onRequest', async (request, reply) => {
    if (request.method === 'OPTIONS' || !request.url.startsWith('/api') || request.url.startsWith('/api/dev'))
      return;
    const fault = next(request);
    if (fault?.after) return void struck.set(request, fault);
    if (fault?.delay) await wait(fault.delay);
    if (fault?.status === 0) return void (reply.hijack(), request.raw.socket.destroy());
    if (fault?.status) return reply.code(fault.status).send({ error_code: 'unexpected' });
  });

  app.addHook('onSend', async (request, reply, payload) => {
    const fault = struck.get(request);
    if (!fault) return payload;
    if (fault.delay) await wait(fault.delay);
    if (fault.status === 0) request.raw.socket.destroy();
    if (!fault.status) return payload;
    reply.code(fault.status).removeHeader('content-length');
    return JSON.stringify({ error_code: 'unexpected' });
  });
}
