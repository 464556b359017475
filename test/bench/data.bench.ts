import { StoresStates } from '~/stores/StoresStates';
import { meet, participant } from '../meets';

const RUNS = 15;

/** The middle time of several runs, each on what `prepare` makes anew. */
function median<T>(prepare: () => T, work: (given: T) => void): number {
  const times = Array.from({ length: RUNS }, () => {
    const given = prepare();
    const start = performance.now();
    work(given);
    return performance.now() - start;
  });
  return times.sort((a, b) => a - b)[RUNS >> 1]!;
}

/** A line of the table, against reading the same text with `JSON.parse`. */
export function compare(what: string, records: unknown, merge: (records: any) => void): void {
  const text = JSON.stringify(records);
  const reading = median(
    () => text,
    (json) => JSON.parse(json),
  );
  const merging = median(() => JSON.parse(text), merge);
  const cells = [
    what,
    `${merging.toFixed(1)} ms`,
    `${reading.toFixed(1)} ms, JSON.parse`,
    (merging / reading).toFixed(2),
  ];
  process.stdout.write(`| ${cells.join(' | ')} |\n`);
}

const times = <T>(count: number, make: (index: number) => T) =>
  Array.from({ length: count }, (_, index) => make(index));

test('replies are taken over', () => {
  const meets = times(500, (id) =>
    meet({
      id: id + 1,
      hash: String(id),
      participants: times(40, (place) => participant({ id: id * 40 + place, reference_id: place + 1 })),
    }),
  );
  compare('500 new meets of 40 players', meets, (records) => new StoresStates().meets.merge(records));
  const states = new StoresStates();
  states.meets.merge(JSON.parse(JSON.stringify(meets)));
  for (const held of states.meets.meets) void held.participants.length;
  compare('the same meets again, all changed', meets, (records) => states.meets.merge(records, true));
});
