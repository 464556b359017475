import { createReadStream, existsSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join } from 'node:path';
import { chromium, type Page } from '@playwright/test';
import { startProcess } from '../backEnd.ts';

const RUNS = 9;
const TYPES: Record<string, string> = { '.js': 'text/javascript', '.html': 'text/html' };

/** Milliseconds from the opening of an address until something of it can be seen: the middle one of several runs. */
async function median(page: Page, url: string, selector: string): Promise<number> {
  const times: number[] = [];
  for (let run = 0; run < RUNS; run++) {
    const start = performance.now();
    await page.goto(url, { waitUntil: 'commit' });
    await page.locator(selector).first().waitFor({ state: 'attached' });
    times.push(performance.now() - start);
  }
  return times.sort((a, b) => a - b)[RUNS >> 1]!;
}

function serveFiles(folder: string) {
  const server = createServer((request, reply) => {
    const wanted = join(folder, new URL(request.url!, 'http://x').pathname);
    const path = extname(wanted) && existsSync(wanted) ? wanted : join(folder, 'index.html');
    reply.writeHead(200, { 'content-type': TYPES[extname(path)] ?? 'application/octet-stream' });
    createReadStream(path).pipe(reply);
  }).listen(0);
  return { url: `http://localhost:${(server.address() as AddressInfo).port}`, stop: () => server.close() };
}

/** The first screen of somebody who has used the app before, and the blank app's only view. */
export async function firstScreens(blankFolder: string): Promise<{ app: number; blank: number }> {
  const browser = await chromium.launch({ executablePath: process.env.CHROMIUM });
  const [files, backEnd] = [serveFiles(blankFolder), await startProcess('full')];
  try {
    const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
    await page.goto(backEnd.url);
    await page.getByRole('link', { name: 'Log in' }).click();
    await page.getByLabel('Email').fill('linh@demo.test');
    await page.getByLabel('Password').fill('let-us-play');
    await page.getByRole('button', { name: 'Log in' }).click();
    await page.getByRole('tab', { name: 'Home' }).waitFor();
    // Home's own data is saved a moment after it has come.
    await page.waitForTimeout(3000);
    return {
      app: await median(page, backEnd.url, '[role=tab]'),
      blank: await median(page, files.url, '[data-testid=blank]'),
    };
  } finally {
    await browser.close();
    files.stop();
    await backEnd.stop();
  }
}
