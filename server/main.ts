import { createServer } from './core/server.ts';
import { fromEnvironment } from './core/settings.ts';

const server = await createServer(fromEnvironment());
console.log(`Ready on ${server.url} (${Math.round(performance.now())} ms after start)`);

for (const signal of ['SIGINT', 'SIGTERM'] as const)
  process.once(signal, () => void server.close().then(() => process.exit(0)));
