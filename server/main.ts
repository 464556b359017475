import { enableCompileCache } from 'node:module';

// Must run before other modules load. It halves module loading time from the second start on.
enableCompileCache();
const { createServer } = await import('./server.ts');
const { notSent } = await import('./core/delivery/services.ts');
const { fromEnvironment } = await import('./core/settings.ts');
const { startupAdvice } = await import('./core/startupAdvice.ts');

const server = await createServer(fromEnvironment()).catch((error: unknown) => {
  console.error(startupAdvice(error) ?? error);
  process.exit(1);
});
console.log(`Ready on ${server.url} (${Math.round(performance.now())} ms after start)`);
if (notSent().length) console.log(`Not sent: ${notSent().join(', ')}.`);

for (const signal of ['SIGINT', 'SIGTERM'] as const)
  process.once(signal, () => void server.close().then(() => process.exit(0)));
