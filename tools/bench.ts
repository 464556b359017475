/** How fast the app is, as ratios measured in one run: `npm run bench`. */
import { spawnSync } from 'node:child_process';
import { firstScreens } from './bench/firstScreen.ts';
import { bytecode, exported, root, webEntry } from './bench/sizes.ts';

const kilobytes = (bytes: number) => `${Math.round(bytes / 1024)} KB`;
const row = (what: string, ours: string, other: string, ratio: number) =>
  console.log(`| ${what} | ${ours} | ${other} | ${ratio.toFixed(1)} |`);

console.log('| What | The app | Compared with | Ratio |\n| --- | --- | --- | --- |');
const [web, blankWeb] = [exported('web', 'app'), exported('web', 'blank')];
const entry = [webEntry(web), webEntry(blankWeb)] as const;
row('Web entry, packed', kilobytes(entry[0]), `${kilobytes(entry[1])}, a blank app`, entry[0] / entry[1]);
const code = [bytecode(exported('android', 'app')), bytecode(exported('android', 'blank'))] as const;
row('Hermes bytecode', kilobytes(code[0]), `${kilobytes(code[1])}, a blank app`, code[0] / code[1]);
const { app, blank } = await firstScreens(blankWeb);
row('First screen, known user', `${Math.round(app)} ms`, `${Math.round(blank)} ms, a blank app`, app / blank);

const { status } = spawnSync(
  process.execPath,
  ['node_modules/jest/bin/jest.js', '--silent', '--runInBand', '--testMatch', '**/*.bench.ts'],
  { cwd: root, stdio: 'inherit' },
);
process.exit(status ?? 1);
