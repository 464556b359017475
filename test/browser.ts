import { spawn } from 'node:child_process';
import { join } from 'node:path';
import { test as base, expect, type Page } from '@playwright/test';

export { expect } from '@playwright/test';

/** Known to everybody: the demo accounts of a development server share it. */
export const PASSWORD = 'let-us-play';

interface BackEnd {
  url: string;
  /** The doors for tests, such as `door('PUT', 'variables', { VERSION: '9.9' })`. */
  door(method: string, name: string, body?: object): Promise<any>;
  stop(): Promise<void>;
}

/** A back end with the demo world, in a process of its own and on a free port. It serves the built app, too. */
async function startBackEnd(): Promise<BackEnd> {
  const main = join(__dirname, '..', 'server', 'main.ts');
  const env = { ...process.env, PORT: '0', DB: ':memory:', WORLD: 'full', DEV_DOORS: '1', LOG: '0' };
  const child = spawn(process.execPath, [main], { env, stdio: ['ignore', 'pipe', 'inherit'] });
  const url = await new Promise<string>((resolve, reject) => {
    child.once('exit', (code) => reject(new Error(`The back end ended with ${code}`)));
    child.stdout.on('data', (text) => {
      const address = /Ready on (\S+)/.exec(String(text))?.[1];
      if (address) resolve(address);
    });
  });
  return {
    url,
    async door(method, name, body = {}) {
      const headers = { 'Content-Type': 'application/json' };
      const reply = await fetch(`${url}/api/dev/${name}`, { method, headers, body: JSON.stringify(body) });
      if (!reply.ok) throw new Error(`${method} ${name} answered ${reply.status}`);
      const text = await reply.text();
      return text ? JSON.parse(text) : undefined;
    },
    stop: () =>
      new Promise((resolve) => {
        child.removeAllListeners('exit').once('exit', () => resolve());
        child.kill();
      }),
  };
}

interface OfTest {
  /** Stops and starts the back end of this test alone, for tests that are about its absence. */
  ownBackEnd: BackEnd;
}

export const test = base.extend<OfTest, { backEnd: BackEnd }>({
  backEnd: [
    // oxlint-disable-next-line no-empty-pattern -- the first argument names the fixtures that this one needs
    async ({}, provide) => {
      const backEnd = await startBackEnd();
      await provide(backEnd);
      await backEnd.stop();
    },
    { scope: 'worker' },
  ],
  // oxlint-disable-next-line no-empty-pattern -- the same
  ownBackEnd: async ({}, provide) => {
    const backEnd = await startBackEnd();
    await provide(backEnd);
    await backEnd.stop();
  },
  baseURL: ({ backEnd }, provide) => provide(backEnd.url),
});

/** Logs in by the page that people use. */
export async function logIn(page: Page, email: string, password = PASSWORD): Promise<void> {
  await page.goto('/');
  await page.getByRole('link', { name: 'Log in' }).click();
  await fillIn(page, email, password);
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
}

/** Fills in the page for logging in, and sends it. */
export async function fillIn(page: Page, email: string, password = PASSWORD): Promise<void> {
  await page.getByLabel('Email').fill(email);
  await page.getByLabel('Password').fill(password);
  await page.getByRole('button', { name: 'Log in' }).click();
}
