/**
 * Prints the README's performance table: `npm run bench`, or selected groups: `npm run bench -- start chat`.
 * Each row has a baseline from the same run, since absolute times say more about the machine than about the
 * app.
 */
import type { Page } from '@playwright/test';
import { startProcess } from './backEnd.ts';
import { chatRows } from './bench/chat.ts';
import { dataRows } from './bench/data.ts';
import { printGrowth } from './bench/growth.ts';
import { signedIn } from './bench/session.ts';
import { bytecodeSize, exported, webSize } from './bench/sizes.ts';
import { startRows } from './bench/start.ts';
import { markdownTable, type Row } from './bench/table.ts';
import { tabRows } from './bench/tabs.ts';

const [web, blankWeb] = [exported('web', 'app'), exported('web', 'blank')];

/** Each group gets freshly seeded demo data, so that it never sees another group's writes. */
async function inApp(measure: (page: Page, url: string) => Promise<Row[]>, browserArgs?: string[]) {
  const { url, stop } = await startProcess('full');
  return signedIn(url, (page) => measure(page, url), browserArgs).finally(stop);
}

const groups: Record<string, () => Promise<Row[]>> = {
  entry: async () => [webSize(web, blankWeb)],
  bytecode: async () => [bytecodeSize()],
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
};

const rows: Row[] = [];
for (const name of process.argv.length > 2 ? process.argv.slice(2) : Object.keys(groups)) {
  if (!groups[name]) throw new Error(`No group "${name}". There are: ${Object.keys(groups).join(', ')}`);
  console.error(`Measuring: ${name}`);
  rows.push(...(await groups[name]()));
}
console.log(markdownTable(rows));
if (process.argv.length <= 2) await printGrowth();
