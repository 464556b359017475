/*
 * Checks the shared `Timings` list and both decorators against a fake clock that tests move by
 * hand through `now`. The list and its switch outlive a test, so each test calls `switchedTo`
 * before it measures.
 */
import { LocalsStorage, LocalsStorageKeys } from '../storage';
import { asyncTime, time } from './decorators';
import { DEV_SORT_TYPES, Timings } from './Timings';

let now = 0;
const names = () => Timings.entries.map(({ name, duration }) => `${name} ${duration}`);
/**
 * Toggling flips the current value, so it is done only when the state differs. The reset drops
 * entries left by earlier tests.
 */
const switchedTo = async (on: boolean) => {
  if (Timings.isOn !== on) await Timings.toggleTrackTimings();
  Timings.reset();
};

beforeAll(() => Timings.init());
beforeEach(() => jest.spyOn(performance, 'now').mockImplementation(() => now));

test('records each measurement of at least 10 ms separately', async () => {
  await switchedTo(true);
  // Runs from 0 to 20.4 and is kept as 20. The inner measurement lasts 9.6, which would round to
  // 10, but the limit is checked before rounding.
  const first = Timings.mark('API: GET /a?at=secret');
  now += 9.6;
  const second = Timings.mark('API: GET /a');
  now += 9.6;
  second();
  now += 1.2;
  first();
  // Entries are added in a microtask, which runs before this await continues.
  await Promise.resolve();
  expect(names()).toEqual(['API: GET /a?at=••• 20']);
});

test('when switched off, only manual entries are added, and the setting survives a restart', async () => {
  await switchedTo(true);
  expect(LocalsStorage.peek(LocalsStorageKeys.DevTimings)).toBe(1);
  await switchedTo(false);
  expect(LocalsStorage.peek(LocalsStorageKeys.DevTimings)).toBeNull();
  const end = Timings.mark('long');
  now += 500;
  end();
  Timings.manualTrack('INIT: import', 3, 4.4);
  await Promise.resolve();
  expect(names()).toEqual(['INIT: import 4']);
});

test('sorts, and drops the older half when full', async () => {
  await switchedTo(true);
  Timings.manualTrack('b', 1, 5);
  Timings.manualTrack('a', 3, 7);
  Timings.manualTrack('a', 2, 6);
  await Promise.resolve();
  Timings.sortBy(DEV_SORT_TYPES.Event);
  expect(names()).toEqual(['a 6', 'a 7', 'b 5']);
  Timings.sortBy(DEV_SORT_TYPES.Duration);
  expect(names()).toEqual(['a 7', 'a 6', 'b 5']);
  // Three entries are present, so the 1998th addition finds 2000, keeps the 1000 latest starts and
  // makes 1001. The last two make 1003.
  for (let i = 0; i < 2000; i += 1) Timings.manualTrack('many', 10 + i, 1);
  await Promise.resolve();
  expect(Timings.entries.length).toBeLessThan(1100);
  expect(names()).not.toContain('a 7');
});

test('timed methods pass on their results and errors unchanged', async () => {
  class Service {
    factor = 2;
    @asyncTime() async load(n: number) {
      now += 20;
      if (n < 0) throw new Error('negative');
      return n * this.factor;
    }
    @time('STATES: meets.merge') merge(n: number) {
      now += 30;
      return n * this.factor;
    }
  }
  const service = new Service();
  for (const on of [true, false]) {
    await switchedTo(on);
    expect([await service.load(3), service.merge(4)]).toEqual([6, 8]);
    // The rejection skips the end of the measurement, so no third entry appears.
    await expect(service.load(-1)).rejects.toThrow('negative');
    expect(names()).toEqual(on ? ['SERVICE (async): load 20', 'STATES: meets.merge 30'] : []);
  }
});
