import { enableCompileCache } from 'node:module';

// Before anything else is read: from the second start on it saves half of the time that goes into reading sources.
enableCompileCache();
const { createServer } = await import('./core/server.ts');
const { fromEnvironment } = await import('./core/settings.ts');

const server = await createServer(fromEnvironment());
console.log(`Ready on ${server.url} (${Math.round(performance.now())} ms after start)`);

for (const signal of ['SIGINT', 'SIGTERM'] as const)
  process.once(signal, () => void server.close().then(() => process.exit(0)));
