/*
 * Checks the demo world that the seeds build, by reading the stores directly. The world is started
 * once and the tests only read it, so their order doesn't matter. They compare with one `now`,
 * taken right after the start, which separates past meets from coming ones. What they guard is the
 * variety of the demo data, not the rules of publishing.
 */
import {
  communitiesById,
  MeetParticipantStatus,
  ScheduleStatus,
  wallTimeAt,
  type Id,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { links } from '../core/data/links.ts';
import { users } from '../core/data/users.ts';
import { entryOf, MEET, meetMatches, meets, meetsOfClub, type Meet } from '../meets/index.ts';
import { startDemoWorld } from '../testing.ts';
import { schedules } from './stored.ts';

const DAY = 86400;
const { Approved, Hold, Requested, Waitlist } = MeetParticipantStatus;
let server: Awaited<ReturnType<typeof startDemoWorld>>;
let now: number;
beforeAll(async () => {
  server = await startDemoWorld();
  now = clock.now();
});
afterAll(() => server.close());

const idOf = (key: string): Id => users.first({ email: `${key}@demo.test` })!.id;
const count = (meet: Meet, status: MeetParticipantStatus) =>
  meet.participants.filter((entry) => entry.status === status).length;

test('each demo schedule has weeks of history', () => {
  const named = (name: string) => schedules.where({}).find((schedule) => schedule.name === name)!;
  const weekly = named('Tối thứ Năm của CLB');
  const made = (id: string) => meets.where({ schedule_id: id });
  // Of the three meets ahead, two are within the 14-day lead time and the third was published by
  // hand.
  const coming = made(weekly.id).filter(({ start_datetime }) => start_datetime > now).length;
  expect([made(weekly.id).length - coming, coming]).toEqual([25, 3]);
  expect(named('Sáng thứ Hai').status).toBe(ScheduleStatus.Suspended);
  expect(named('Sunday tee times').slots).toHaveLength(3);
  const zone = communitiesById.get(13)!.timezone;
  // Forty weeks cross a daylight saving change. Adding 7 × 86,400 seconds for each week would give
  // a second time of day, such as 08:00 or 10:00; a single value shows that the wall time holds.
  const times = made(named('Sunday at nine').id).map(
    ({ start_datetime }) => wallTimeAt(start_datetime, zone).timeOfDay,
  );
  expect(new Set(times)).toEqual(new Set([9 * 3600]));
  expect(meetsOfClub(weekly.context_id).length).toBeGreaterThan(25);
});

test('the coming week has every kind of meet', () => {
  // Filtering by the end keeps meets that have begun but not finished, which 'going on' below
  // needs.
  const ahead = meets.where({}).filter(({ end_datetime }) => end_datetime > now);
  for (const town of [1, 4]) {
    const week = ahead.filter((meet) => meet.community_id === town && meet.start_datetime < now + 7 * DAY);
    expect(week.length).toBeGreaterThanOrEqual(30);
    const atOnce = Map.groupBy(week, ({ start_datetime }) => start_datetime);
    expect(Math.max(...[...atOnce.values()].map(({ length }) => length))).toBeGreaterThanOrEqual(4);
  }
  const kinds: [string, (meet: Meet) => boolean][] = [
    [
      'full with a waitlist',
      (meet) => count(meet, Approved) >= meet.num_players && count(meet, Waitlist) > 0,
    ],
    ['asking for approval', (meet) => !meet.auto_approval && count(meet, Requested) > 0],
    ['golf with one on hold', (meet) => meet.slots.length > 0 && count(meet, Hold) > 0],
    ['hidden teams', (meet) => !!meet.blind_teams && meet.participants.some(({ team_id }) => team_id)],
    ['no place yet', ({ location_id }) => location_id == null],
    ['going on', ({ start_datetime }) => start_datetime < now],
    ['cancelled', ({ status }) => status < 0],
  ];
  // Comparing the pair makes a failure name the kind that is missing.
  for (const [kind, isOne] of kinds) expect([kind, ahead.some(isOne)]).toEqual([kind, true]);
});

test('the demo accounts have a history', () => {
  const past = (key: string) => links.of<Id>(idOf(key), MEET, { max: now });
  expect(past('linh')).toHaveLength(27);
  const ida = idOf('ida');
  // Matches refer to a participant entry, not to a user, so the account's entry in each meet has
  // to be found first.
  const played = meetMatches.where({}).filter(({ meet_id, team_1, team_2 }) => {
    const own = entryOf(meets.get(meet_id)!, ida);
    return (
      own && [...team_1.members, ...team_2.members].some((member) => member.meet_participant_id === own.id)
    );
  });
  // Who sits out each round is random, so the count varies a little.
  expect(played.length).toBeGreaterThan(40);
});
