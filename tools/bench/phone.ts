import { run } from './builds.ts';
import type { Row } from './table.ts';

async function count(...args: string[]): Promise<Record<'atLoad' | 'atSplash' | 'atGoal', number>> {
  return JSON.parse(await run(process.execPath, ['tools/bench/phoneStart.ts', ...args]));
}

/** A warm start of the real Android bundle, run in Node over fake native modules. React Native's own modules count. */
export async function phoneRows(bundle: string, blankBundle: string, url: string): Promise<Row[]> {
  const [app, blank] = await Promise.all([count(bundle, url), count(blankBundle)]);
  const rendered: Row['against'] = [blank.atGoal, 'a blank app, rendered'];
  return [
    {
      what: 'Modules evaluated as the Android bundle loads (run in Node)',
      unit: '',
      value: app.atLoad,
      against: [blank.atLoad, 'a blank app'],
      limit: 600,
    },
    { what: '… up to the splash', unit: '', value: app.atSplash, against: rendered },
    { what: '… up to the first meet', unit: '', value: app.atGoal, against: rendered },
  ];
}
