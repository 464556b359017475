import type { FastifyInstance } from 'fastify';
import { Call } from '../core/http/call.ts';

const KEPT = 10_000;

interface Received {
  method: string;
  path: string;
  query: unknown;
  status: number;
  user_id: number | null;
}

/** The requests received since the start or the last reset, oldest first. */
export const received: Received[] = [];

export function countCalls(app: FastifyInstance): void {
  app.addHook('onResponse', async (request, reply) => {
    if (!request.url.startsWith('/api') || request.url.startsWith('/api/dev')) return;
    received.push({
      method: request.method,
      path: request.url.replace(/^\/api/, '').replace(/\?.*/, ''),
      query: request.query,
      status: reply.statusCode,
      user_id: new Call(request).visitor?.user.id ?? null,
    });
    if (received.length > KEPT) received.shift();
  });
}
