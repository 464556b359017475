import type { FastifyInstance } from 'fastify';
import { overrideVariables } from '../app/index.ts';
import { startBroker, stopBroker } from '../core/live/broker.ts';
import type { Call } from '../core/http/call.ts';
import { clock } from '../core/clock.ts';
import { invalid, notFound } from '../core/http/errors.ts';
import { Input } from '../core/http/input.ts';
import { jobs } from '../core/jobs.ts';
import { outbox } from '../core/live/outbox.ts';
import { users } from '../core/data/users.ts';
import { later } from '../core/http/reply.ts';
import type { Routes } from '../core/http/routes.ts';
import { endSessions, openSession } from '../core/auth/sessions.ts';
import { resetWorld } from '../world/index.ts';
import { fromThisMachine } from './access.ts';
import { faultyConnection, setFaults } from './faults.ts';
import { countCalls, received } from './received.ts';

/** Development endpoints for tests, under /api/dev. Registered only when the setting is on. */
export function devEndpoints(app: FastifyInstance, { open, calls }: Routes): void {
  faultyConnection(app);
  countCalls(app);
  const inside =
    <T>(act: (call: Call) => T) =>
    (call: Call): T => {
      fromThisMachine(call);
      return act(call);
    };

  open.put(
    '/dev/clock',
    inside(({ input }) => {
      const [at, by, paused] = [input.number('at'), input.number('by'), input.flag('paused')];
      const time = (at ?? clock.now()) + (by ?? 0);
      return later(async () => {
        if (paused) clock.pause();
        // Each job runs with the clock at its due time, so run them before setting the clock.
        jobs.runDue(time);
        if (at != null || by != null) clock.set(time * 1000);
        if (paused === false) clock.resume();
        return { now: clock.now() };
      });
    }),
  );

  const kind = ({ input }: Call) => (input.text('kind') ?? undefined) as 'mail' | undefined;
  open.get(
    '/dev/outbox',
    inside((call) => outbox.where({ kind: kind(call) })),
  );
  open.del(
    '/dev/outbox',
    inside((call) => {
      const which = Input.ofQuery(call.request.query as object).text('kind') ?? kind(call);
      for (const sent of outbox.where({ kind: which as 'mail' | undefined })) outbox.remove(sent.id);
    }),
  );

  open.put(
    '/dev/variables',
    inside(({ input }) => overrideVariables(input.raw as Record<string, string>)),
  );
  open.put(
    '/dev/faults',
    inside(({ request }) => {
      if (!Array.isArray(request.body)) throw invalid();
      setFaults(request.body.map((fault) => new Input(fault as object)));
    }),
  );

  open.post(
    '/dev/reset',
    inside(({ input }) => {
      const [world, at] = [input.text('world'), input.number('at')];
      return later(async () => {
        await stopBroker();
        setFaults([]);
        received.length = 0;
        clock.reset();
        if (at != null) clock.set(at * 1000);
        await resetWorld(calls, world === 'empty' ? 'empty' : 'full', at ?? undefined);
        // Seeding takes time, so set the clock again afterwards.
        if (at != null) clock.set(at * 1000);
        await startBroker();
        return { now: clock.now() };
      });
    }),
  );

  open.post(
    '/dev/sign-in',
    inside(({ input }) => {
      const [id, email] = [input.integer('user_id'), input.text('email')];
      const user = id == null ? users.first({ email: email ?? '' }) : users.get(id);
      if (!user) throw notFound();
      return { auth_token: openSession(user.id, 'dev'), user_id: user.id };
    }),
  );
  open.del(
    '/dev/sessions/:user_id',
    inside((call) => endSessions(call.id('user_id'))),
  );
  open.get(
    '/dev/log',
    inside(() => [...received]),
  );
}
