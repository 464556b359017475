/*
 * Times how long the page takes to merge many records into its stores and read them back for home,
 * relative to parsing the same JSON. `dataRows` builds the records here and sends them to the page
 * as text; `mergeAndRead` runs there and returns the times of each run. The caller names the
 * engine, which only labels the rows and decides whether there is a target.
 */
import type { Page } from '@playwright/test';
import { largeCompetition } from '../../test/records/competitions.ts';
import { meet, participant } from '../../test/records/meets.ts';
import type { Row } from './table.ts';

interface Case {
  state: 'meets' | 'competitions';
  json: string;
  /** Merges over the same records, already cached and read. */
  again?: boolean;
}

/** Runs in the page, with home open. Models are lazy, so a merge counts only together with home's read of it. */
async function mergeAndRead({ state: name, json, again }: Case) {
  const { states } = benchStores;
  const { schedule } = states.navigation.top.activitiesRef.current;
  // Resolves after the next frame, when the page has had a chance to render what changed.
  const rendered = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
  const [parse, merge]: [number[], number[]] = [[], []];
  for (let run = 0; run < 11; run++) {
    // Empties both stores, so that no run finds the records of the one before.
    await Promise.all([states.meets.reset(), states.competitions.reset()]);
    // Fills the store outside the timed part; the wait below lets home read these records before
    // they are merged over.
    if (again) states[name].merge(JSON.parse(json));
    await rendered();
    const start = performance.now();
    const records = JSON.parse(json);
    const parsed = performance.now();
    states[name].merge(records, true);
    // These reads belong inside the timed part: moved below the next line, they would leave the
    // lazy work uncounted.
    const [days, competitions] = [schedule.days, schedule.competitions];
    merge.push(performance.now() - parsed);
    parse.push(parsed - start);
    // An empty list would mean that the reads did no real work and the time is worthless.
    if (!days.length)
      throw new Error(`Home lists nothing of the ${name} but ${competitions.length} competitions`);
  }
  return { parse, merge };
}

const times = <T>(count: number, make: (index: number) => T) =>
  Array.from({ length: count }, (_, index) => make(index));

export async function dataRows(page: Page, engine: 'with JIT' | 'without JIT'): Promise<Row[]> {
  const userId: number = await page.evaluate(() => benchStores.states.user.userId);
  // Begins an hour from now and adds an hour per meet, so all 500 lie in the future.
  const start = Math.floor(Date.now() / 1000) + 3600;
  // Participant ids do not repeat between meets: index 2 gets 80 to 119. Place 20 is the signed-in
  // user, so each meet is one of the user's own.
  const players = (id: number) =>
    times(40, (place) =>
      participant({ id: id * 40 + place, reference_id: place === 20 ? userId : 1000 + place }),
    );
  const meets = JSON.stringify(
    times(500, (id) => meet({ id: id + 1, start_datetime: start + id * 3600, participants: players(id) })),
  );
  // The user plays in each of them.
  const competitions = JSON.stringify(
    times(10, (id) => ({ ...largeCompetition(), id: `cup ${id}`, reveal_draw: true })),
  );
  const cases: Record<string, Case> = {
    '500 meets of 40 players': { state: 'meets', json: meets },
    'the same meets, all changed': { state: 'meets', json: meets, again: true },
    '10 competitions of 500 matches': { state: 'competitions', json: competitions },
  };

  const rows: Row[] = [];
  for (const [what, given] of Object.entries(cases)) {
    const { parse, merge } = await page.evaluate(mergeAndRead, given);
    rows.push({
      what: `Merge and home's read ${engine}: ${what}`,
      unit: 'ms',
      // The best of the runs: a garbage collection takes longer than either, and would decide the ratio.
      value: Math.min(...merge),
      against: [Math.min(...parse), '`JSON.parse`'],
      target: engine === 'without JIT' ? 2 : undefined,
    });
  }
  return rows;
}
