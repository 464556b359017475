/**
 * Prints the tables of docs/performance.md: `npm run bench`, or selected groups: `npm run bench -- start chat`.
 * Each row has a baseline from the same run, since absolute times say more about the machine than about the
 * app.
 */
import type { Page } from '@playwright/test';
import { startProcess } from './backEnd.ts';
import { androidBundle, bytecode, webBuild } from './bench/builds.ts';
import { chatRows } from './bench/chat.ts';
import { dataRows } from './bench/data.ts';
import { printGrowth } from './bench/growth.ts';
import { phoneRows } from './bench/phone.ts';
import { signedIn } from './bench/session.ts';
import { bytecodeSize, webSize } from './bench/sizes.ts';
import { startRows } from './bench/start.ts';
import { markdownTable, type Row } from './bench/table.ts';
import { tabRows } from './bench/tabs.ts';

/** Each group gets freshly seeded demo data, so that it never sees another group's writes. */
async function withBackEnd(measure: (url: string) => Promise<Row[]>, settings?: Record<string, string>) {
  const { url, stop } = await startProcess('full', settings);
  return measure(url).finally(stop);
}

const inApp = (measure: (page: Page, url: string) => Promise<Row[]>, browserArgs?: string[]) =>
  withBackEnd((url) => signedIn(url, (page) => measure(page, url), browserArgs), { WEB_ROOT: web });

const groups: Record<string, () => Promise<Row[]>> = {
  entry: async () => [webSize(web, blankWeb)],
  phone: async () => ofPhone,
  async start() {
    const blank = await startProcess('empty', { WEB_ROOT: blankWeb });
    return inApp((page, url) => startRows(page, url, blank.url)).finally(blank.stop);
  },
  tabs: () => inApp(tabRows),
  data: async () => [
    ...(await inApp((page) => dataRows(page, 'with JIT'))),
    // Closer to Hermes, which is an interpreter.
    ...(await inApp((page) => dataRows(page, 'without JIT'), ['--js-flags=--jitless'])),
  ],
  chat: () => inApp(chatRows),
  /** Prints its own table. */
  growth: () => printGrowth().then(() => []),
};

/** Sizes and counts, which a busy machine does not change, so they are taken while the web is being built. */
async function measurePhone(): Promise<Row[]> {
  const [app, blank] = await Promise.all([androidBundle('app'), androidBundle('blank')]);
  const [compiled, blankCompiled, modules] = await Promise.all([
    bytecode(app),
    bytecode(blank),
    withBackEnd((url) => phoneRows(app, blank, url)),
  ]);
  return [bytecodeSize(compiled, blankCompiled), ...modules];
}

const progress = (step: string) => console.error(`${Math.round(process.uptime())} s: ${step}`);

const asked = process.argv.slice(2);
const names = asked.length ? asked : Object.keys(groups);
for (const name of names)
  if (!groups[name]) throw new Error(`No group "${name}". There are: ${Object.keys(groups).join(', ')}`);

// All builds end before the first time is taken.
progress('building');
const [web, blankWeb, ofPhone] = await Promise.all([
  webBuild('app'),
  webBuild('blank'),
  names.includes('phone') ? measurePhone() : [],
]);

const rows: Row[] = [];
for (const name of names) {
  progress(`measuring ${name}`);
  rows.push(...(await groups[name]!()));
}
if (rows.length) console.log(markdownTable(rows));
progress('done');
