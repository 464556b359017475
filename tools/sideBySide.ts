/**
 * Runs npm scripts side by side, started in the given order: `node tools/sideBySide.ts build:web build:ios build:kit`.
 * The longest belong first, and `build:kit` after `build:web`, whose compiled modules it uses. Each one's output appears
 * whole when it ends. Fails if any of them failed.
 */
import { spawn } from 'node:child_process';
import { availableParallelism, totalmem } from 'node:os';

/** What a step takes on average. Tests start more processes than that, but wait much of the time. */
const CORES = 2;
const MEMORY = 5e9;

const waiting = process.argv.slice(2);
const failed: string[] = [];

async function run(name: string): Promise<void> {
  const start = performance.now();
  const step = spawn(`npm run ${name}`, { shell: true, stdio: ['ignore', 'pipe', 'pipe'] });
  const output: Buffer[] = [];
  for (const stream of [step.stdout, step.stderr]) stream.on('data', (text: Buffer) => output.push(text));
  const code = await new Promise((resolve) => step.once('close', resolve));
  if (code !== 0) failed.push(name);
  const seconds = Math.round((performance.now() - start) / 1000);
  process.stdout.write(Buffer.concat(output));
  console.log(`\n${code === 0 ? 'Passed' : 'FAILED'}: ${name} (${seconds} s)\n`);
}

async function work(): Promise<void> {
  for (let name = waiting.shift(); name; name = waiting.shift()) await run(name);
}

const lanes = Math.max(1, Math.floor(Math.min(availableParallelism() / CORES, totalmem() / MEMORY)));
await Promise.all(Array.from({ length: lanes }, work));
if (failed.length) console.error(`Failed: ${failed.join(', ')}`);
process.exitCode = failed.length ? 1 : 0;
