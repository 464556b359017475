/*
 * Checks how golfers keep or get a tee time when a meet's slots change. `at` turns clock times
 * into seconds since midnight, so one call gives either a slot list or a from-to pair of the
 * expected map.
 */
import { MeetParticipantStatus } from '../../../contract/index.ts';
import { assignTeeTimes, replacedTeeTimes } from './teeTimes.ts';

const { Approved, Spectator } = MeetParticipantStatus;
const at = (...times: string[]) =>
  times.map((time) => {
    const [hours, minutes] = time.split(':').map(Number);
    return hours! * 3600 + minutes! * 60;
  });

test.each([
  ['one moves', at('8:00', '8:20'), at('8:00', '8:25'), [at('8:20', '8:25')]],
  ['all are delayed', at('8:00', '8:10'), at('10:00', '10:10'), [at('8:00', '10:00'), at('8:10', '10:10')]],
  ['one is removed', at('8:00', '8:20'), at('8:00'), [[...at('8:20'), null]]],
  ['one moves, another is added', at('8:20'), at('8:25', '9:00'), [at('8:20', '8:25')]],
  [
    'one moves, another is removed',
    at('8:00', '9:00'),
    at('9:05'),
    [[...at('8:00'), null], at('9:00', '9:05')],
  ],
  [
    'one moves, and a nearer one without golfers is removed',
    at('9:00', '9:10'),
    at('11:00'),
    [at('9:00', '11:00'), [...at('9:10'), null]],
  ],
])('golfers follow their tee time when %s', (_, before, after, expected) => {
  // 9:10 has no golfers, so in the last case 9:00 gets the only new time, 11:00, although 9:10 is
  // nearer to it.
  const isEmpty = (slot: number) => slot === at('9:10')[0];
  expect([...replacedTeeTimes(before, after, (slot) => !isEmpty(slot))]).toEqual(expected);
});

// The first golfer without a slot takes the fourth spot at 8:00, which fills it, so the other two
// get 8:10. The host is a spectator and stays without one.
test('golfers without a tee time get the first free one', () => {
  const [first, second] = at('8:00', '8:10') as [number, number];
  const entries = [null, null, first, first, first, null].map((slot) => ({ status: Approved, slot }));
  const host = { status: Spectator, slot: null };
  assignTeeTimes([...entries, host], [first, second]);
  expect(entries.map(({ slot }) => slot)).toEqual([first, second, first, first, first, second]);
  expect(host.slot).toBeNull();
});
