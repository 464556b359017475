/** Who changed what, and who is told what. Whoever planned to come must not stand before a closed court. */
import {
  MeetFeeType,
  MeetParticipantStatus,
  sportsById,
  UserRelationsType,
  type MeetRecord,
} from '../contract/index.ts';
import { clock } from './core/clock.ts';
import { notices } from './core/live/notify.ts';
import { jobs } from './core/jobs.ts';
import { answer, newMeet } from './meets/testing.ts';
import { startServer, type Client } from './testing.ts';

const HOUR = 3600;
const MINUTE = 60;
const { Approved, Declined } = MeetParticipantStatus;
const GOLF = [...sportsById.values()].find(({ key }) => key === 'golf')!.id;
/** Friday noon in Ho Chi Minh City. */
const NOW = Date.parse('2027-03-05T12:00+07:00');
const START = NOW / 1000 + 24 * HOUR;

let server: Awaited<ReturnType<typeof startServer>>;
let host: Client;
let ana: Client;
let bo: Client;
beforeEach(async () => {
  clock.set(NOW);
  server = await startServer();
  [host, ana, bo] = ['Host', 'Ana', 'Bo'].map((name) => server.newPerson(name)) as [Client, Client, Client];
});
afterEach(async () => {
  await server.close();
  clock.reset();
});

function pass(seconds: number): void {
  const until = clock.now() + seconds;
  jobs.runDue(until);
  clock.set(until * 1000);
}

const toldTo = ({ id }: Client) =>
  notices.where({ user_id: id }).map(({ title, body }) => `${title}: ${body}`);

/** What these changes tell each of them. */
async function told(act: () => Promise<unknown>, ...people: Client[]): Promise<string[][]> {
  for (const { id } of notices.where({})) notices.remove(id);
  await act();
  pass(15 * MINUTE);
  return people.map(toldTo);
}

const CLUB_NIGHT = { name: 'Club night', start_datetime: START };
const change =
  (meet: MeetRecord, ...changes: object[]) =>
  async () => {
    for (const each of changes) expect((await host.put(`/meets/${meet.id}`, each)).status).toBe(200);
  };

test.each<[string, object[], string | null]>([
  [
    'another time',
    [{ start_datetime: START + HOUR }],
    'Club night has a new time: New time: Sat, 6 Mar, 1:00 PM.',
  ],
  [
    'another place',
    [{ location: { name: 'Pier courts' } }],
    'Club night has moved: Sat, 6 Mar, 12:00 PM. New location: Pier courts.',
  ],
  [
    'another fee',
    [{ fee_type: MeetFeeType.PerPax, fee_amount: 80_000 }],
    'Club night has a new fee: Sat, 6 Mar, 12:00 PM. New fee: 80.000 ₫ per player.',
  ],
  [
    'all of them, one after the other',
    [
      { start_datetime: START + HOUR },
      { start_datetime: START + 2 * HOUR, location: { name: 'Pier courts' } },
      { fee_type: MeetFeeType.Free },
    ],
    'Club night has changed: New time: Sat, 6 Mar, 2:00 PM. New location: Pier courts. New fee: free.',
  ],
  ['a time that is put right at once', [{ start_datetime: START + HOUR }, { start_datetime: START }], null],
  ['another time, without telling anybody', [{ start_datetime: START + HOUR, silent: true }], null],
  ['another name', [{ name: 'Late night' }], null],
])('a host gives a meet %s', async (_, changes, expected) => {
  const meet = await newMeet(host, CLUB_NIGHT);
  await answer(ana, meet.id, Approved);
  await answer(bo, meet.id, Approved);
  await answer(bo, meet.id, Declined);
  // Whoever has blocked the host still needs to know.
  await ana.post(`/users/${ana.id}/relations`, { type: UserRelationsType.Block, target_user_id: host.id });
  const news = await told(change(meet, ...changes), ana, bo, host);
  expect(news.map((each) => each.map((text) => text.replaceAll('\u00a0', ' ')))).toEqual([
    expected ? [expected] : [],
    [],
    [],
  ]);
});

test('golfers are told their own tee time, and to choose another when it is removed', async () => {
  const [early, late, later] = [8 * HOUR, 8 * HOUR + 40 * MINUTE, 9 * HOUR];
  const golf = { sport_id: GOLF, num_players: 12, slots: [early, late, later] };
  const meet = await newMeet(host, { ...CLUB_NIGHT, ...golf, name: 'Golf', start_datetime: START });
  const join = (who: Client, slot: number) => answer(who, meet.id, Approved, { slot });
  await join(ana, late);
  await join(bo, early);
  const tomorrow = START + 24 * HOUR;
  expect(await told(change(meet, { start_datetime: tomorrow }), ana, bo)).toEqual([
    ['Golf has a new time: New time: Sun, 7 Mar, 8:40 AM.'],
    ['Golf has a new time: New time: Sun, 7 Mar, 8:00 AM.'],
  ]);
  expect(await told(change(meet, { slots: [late, later] }), ana, bo)).toEqual([
    [],
    ['Choose another tee time: Golf: Sun, 7 Mar, 8:00 AM is no longer possible.'],
  ]);
  expect(await told(() => host.put(`/meets/${meet.id}/cancellation`), ana)).toEqual([
    ['Golf was canceled: It was planned for Sun, 7 Mar, 8:40 AM.'],
  ]);
});
