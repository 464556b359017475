import { spawn } from 'node:child_process';
import type { Socket } from 'node:net';

export interface BackEndProcess {
  url: string;
  stop(): Promise<void>;
  /** Does not wait for the back end when this process has nothing else to do. It is stopped then, too. */
  unref(): void;
}

/** Ends the back end with its parent. One that outlives a killed parent would keep its output open forever. */
const EXIT_WITH_PARENT = "data:text/javascript,process.once('disconnect', () => process.exit())";

/**
 * Starts an in-memory back end in a child process, on a free port. It also serves the built app. Tests and
 * tools run from the project root.
 */
export async function startProcess(
  world: 'full' | 'empty',
  settings: Record<string, string> = {},
): Promise<BackEndProcess> {
  const env = {
    ...process.env,
    PORT: '0',
    DB: ':memory:',
    WORLD: world,
    DEV_ENDPOINTS: '1',
    LOG: '0',
    ...settings,
  };
  const clock = process.env.TEST_CLOCK_OFFSET ? ['--require', './test/clock.js'] : [];
  const child = spawn(process.execPath, [...clock, '--import', EXIT_WITH_PARENT, 'server/main.ts'], {
    env,
    stdio: ['ignore', 'pipe', 'inherit', 'ipc'],
  });
  const url = await new Promise<string>((resolve, reject) => {
    child.once('exit', (code) => reject(new Error(`The back end ended with ${code}`)));
    child.stdout!.on('data', (text) => {
      const address = /Ready on (\S+)/.exec(String(text))?.[1];
      if (address) resolve(address);
    });
  });
  return {
    url,
    stop: () =>
      new Promise((resolve) => {
        child.once('exit', () => resolve());
        child.kill();
      }),
    unref() {
      child.unref();
      child.channel!.unref();
      (child.stdout as Socket).unref();
    },
  };
}
