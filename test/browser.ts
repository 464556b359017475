import { test as base, expect, type Page } from '@playwright/test';
import { type BackEndProcess, startProcess } from '../tools/backEnd';

export { expect } from '@playwright/test';

/** Known to everybody: the demo accounts of a development server share it. */
export const PASSWORD = 'let-us-play';

interface BackEnd extends BackEndProcess {
  /** The development endpoints, such as `dev('PUT', 'variables', { VERSION: '9.9' })`. */
  dev(method: string, name: string, body?: object): Promise<any>;
}

async function startBackEnd(): Promise<BackEnd> {
  const process = await startProcess('empty');
  return {
    ...process,
    async dev(method, name, body = {}) {
      const headers = { 'Content-Type': 'application/json' };
      const reply = await fetch(`${process.url}/api/dev/${name}`, {
        method,
        headers,
        body: JSON.stringify(body),
      });
      if (!reply.ok) throw new Error(`${method} ${name} answered ${reply.status}`);
      const text = await reply.text();
      return text ? JSON.parse(text) : undefined;
    },
  };
}

interface OfTest {
  /** With a new demo world for each test. */
  backEnd: BackEnd;
}

export const test = base.extend<OfTest, { ofWorker: BackEnd }>({
  ofWorker: [
    // oxlint-disable-next-line no-empty-pattern -- the first argument names the fixtures that this one needs
    async ({}, provide) => {
      const backEnd = await startBackEnd();
      await provide(backEnd);
      await backEnd.stop();
    },
    { scope: 'worker' },
  ],
  backEnd: async ({ ofWorker }, provide) => {
    await ofWorker.dev('POST', 'reset', { world: 'full' });
    await provide(ofWorker);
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
