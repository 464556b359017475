/** Who is in charge of the coming meets when the people of a schedule or club change, and who is told. */
import { randomUUID } from 'node:crypto';
import {
  MeetFeeType,
  MeetParticipantStatus,
  type ClubRecord,
  type MeetParticipantRecord,
  type MeetRecord,
  type ScheduleRecord,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { jobs } from '../core/jobs.ts';
import { notices } from '../core/live/notify.ts';
import { answer, newMeet } from '../meets/testing.ts';
import { newClub, startServer, type Client } from '../testing.ts';

const HOUR = 3600;
const DAY = 24 * HOUR;
const { Approved, Declined, Spectator } = MeetParticipantStatus;
/** Friday noon in Ho Chi Minh City. */
const FRIDAY = Date.parse('2027-03-05T12:00+07:00');

let server: Awaited<ReturnType<typeof startServer>>;
let founder: Client;
let ana: Client;
let bo: Client;
let cy: Client;
let club: ClubRecord;
beforeEach(async () => {
  clock.set(FRIDAY);
  server = await startServer();
  [founder, ana, bo, cy] = ['Founder', 'Ana', 'Bo', 'Cy'].map((name) => server.newPerson(name)) as [
    Client,
    Client,
    Client,
    Client,
  ];
  club = await newClub(founder, [ana, bo, cy]);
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

/** What these changes tell each of them. */
async function told(act: () => Promise<unknown>, ...people: Client[]): Promise<string[][]> {
  for (const { id } of notices.where({})) notices.remove(id);
  await act();
  pass(60);
  return people.map(({ id }) =>
    notices
      .where({ user_id: id })
      .map(({ title, body }) => `${title}: ${body}`.replaceAll('\u00a0', ' '))
      .toSorted(),
  );
}

const part = ({ id }: Client, more: object = {}) => ({ reference_id: id, status: Spectator, ...more });
const HOST = { is_host: true, is_payment_collector: true };

/** Tuesdays at six, with the meets of the next two weeks. */
async function newSchedule(participants: object[], more: object = {}): Promise<ScheduleRecord> {
  const { status, body } = await founder.post('/schedules', {
    id: randomUUID(),
    context: 'group',
    context_id: club.id,
    name: 'Tuesdays',
    frequency_unit: 2,
    start_time: 18 * HOUR,
    publish_lead_time: 14 * DAY,
    duration: 2 * HOUR,
    num_players: 8,
    auto_approval: true,
    fee_type: MeetFeeType.PerPax,
    fee_amount: 50_000,
    notifications: false,
    participants,
    ...more,
  });
  expect([status, body.meet_ids]).toEqual([200, [expect.any(Number), expect.any(Number)]]);
  return body;
}
const load = async (id: number): Promise<MeetRecord> => (await founder.get(`/meets/${id}`)).body;

const ROLES = ['is_host', 'is_coach', 'is_payment_collector'] as const;
const nameOf = (userId: number | null) =>
  Object.entries({ founder, ana, bo, cy }).find(([, { id }]) => id === userId)?.[0];
/** Such as "ana: host". Whoever is out is left out. */
const rolesIn = ({ participants }: Pick<MeetRecord, 'participants'> | ScheduleRecord) =>
  (participants as MeetParticipantRecord[])
    .filter((entry) => entry.status !== Declined)
    .map((entry) => {
      const roles = ROLES.filter((role) => entry[role]).map((role) => role.slice(3));
      return `${nameOf(entry.reference_id)}: ${[...roles, entry.status === Approved && 'player'].filter(Boolean).join(', ')}`;
    });
const rolesInAll = ({ meet_ids }: ScheduleRecord) =>
  Promise.all(meet_ids.map(async (id) => rolesIn(await load(id))));

test.each([
  ['leaves the club', () => ana.del(`/groups/${club.id}/users/${ana.id}`)],
  ['is removed from it', () => founder.del(`/groups/${club.id}/users/${ana.id}`)],
  ['deletes their account', () => ana.del(`/users/${ana.id}`)],
])('the coming meets of whoever %s go to the next host, and their lessons to nobody', async (_, leave) => {
  const lessons = await newSchedule([part(ana, { ...HOST, is_coach: true, status: Approved })]);
  const shared = await newSchedule([part(ana, HOST), part(bo, { is_host: true, status: Approved })]);
  await founder.put(`/groups/${club.id}`, { create_meet_permission: 2 });
  const groups = [{ groupId: club.id }];
  const own = await newMeet(ana, { groups, name: 'Sunday', fee_type: MeetFeeType.PerPax, fee_amount: 5 });
  await answer(cy, own.id, Approved);
  const news = await told(leave, founder, bo);

  const inherited = ['founder: host, payment_collector'];
  expect(await rolesInAll(lessons)).toEqual([inherited, inherited]);
  expect(await rolesInAll(shared)).toEqual(Array(2).fill(['bo: host, payment_collector, player']));
  expect(rolesIn(await load(own.id))).toEqual(['cy: player', 'founder: host']);
  expect((await founder.put(`/meets/${own.id}/cancellation`)).status).toBe(204);
  const tuesdays = 'Tue, 9 Mar, 6:00 PM and 1 more week';
  const bankDetails = 'Once you open the meet, its players can see your payment methods.';
  const yours = "Its last host has left, so it's yours now.";
  expect(news).toEqual([
    [
      `You collect the fees for Tuesdays: ${tuesdays}. ${bankDetails}`,
      `You're hosting Sunday: Sat, 6 Mar, 12:00 PM. ${yours}`,
      `You're hosting Tuesdays: ${tuesdays}. ${yours}`,
    ],
    [`You collect the fees for Tuesdays: ${tuesdays}. ${bankDetails}`],
  ]);
});
