import type { FastifyInstance } from 'fastify';
import type { AddressInfo } from 'node:net';
import { startBroker, stopBroker } from './core/live/broker.ts';
import { clock } from './core/clock.ts';
import { closeDatabase } from './core/data/db.ts';
import { startDelivery, stopDelivery } from './core/delivery/index.ts';
import { configuredServices } from './core/delivery/services.ts';
import { transport } from './core/http/transport.ts';
import type { InProcessRouter } from './core/http/inProcess.ts';
import { jobs } from './core/jobs.ts';
import { pushRoute } from './core/live/push.ts';
import { routesOf } from './core/http/routes.ts';
import { checkSettings, settings, type Settings } from './core/settings.ts';
import { serveWebApp } from './core/http/web.ts';
import { lockDatabase, realPath } from './core/data/lock.ts';
import { devEndpoints } from './dev/index.ts';
import { addDomains } from './domains.ts';
import { openWorld } from './world/index.ts';

export interface Server {
  url: string;
  close(): Promise<void>;
}

const SECOND = 1000;
let running = false;

/**
 * The clock, settings and database are process-wide, so a process runs one server at a time. Tests pass `{
 * port: 0 }` for a free port, and use their own database.
 */
export async function createServer(wanted: Partial<Settings> = {}): Promise<Server> {
  if (running) throw new Error('A server is running in this process already.');
  running = true;
  let unlock = () => {};
  try {
    Object.assign(settings, wanted);
    checkSettings();
    settings.db = realPath(settings.db);
    unlock = lockDatabase(settings.db);
    return await listen(...(await assemble()), unlock);
  } catch (error) {
    await stopBroker();
    await stopDelivery();
    closeDatabase();
    unlock();
    running = false;
    throw error;
  }
}

async function assemble(): Promise<[FastifyInstance, InProcessRouter]> {
  const app = await transport();
  const routes = routesOf(app);
  addDomains(routes);
  if (settings.devEndpoints) devEndpoints(app, routes);
  pushRoute(app);
  await serveWebApp(app);
  await app.ready();
  return [app, routes.calls];
}

async function listen(app: FastifyInstance, calls: InProcessRouter, unlock: () => void): Promise<Server> {
  const services = configuredServices();
  await openWorld(calls, settings.world);
  // Not before: nothing of the demo world may be sent.
  startDelivery(services);
  await startBroker();
  jobs.start();
  await app.listen({ port: settings.port, host: settings.host });
  const ticking = setInterval(() => jobs.tick(), SECOND);
  settings.port = (app.server.address() as AddressInfo).port;

  return {
    url: `http://localhost:${settings.port}`,
    async close() {
      clearInterval(ticking);
      await stopBroker();
      app.server.closeAllConnections();
      await app.close();
      await stopDelivery();
      closeDatabase();
      unlock();
      clock.reset();
      running = false;
    },
  };
}
