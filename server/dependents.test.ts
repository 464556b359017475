/** What depended on something that has changed follows it, for those whom it concerns. */
import { randomUUID } from 'node:crypto';
import {
  CompetitionDrawFormatType,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionParticipantType,
  CompetitionTeamStatus,
  GroupUserStatus,
  GroupVisibility,
  MeetParticipantStatus,
  MeetParticipantType,
  MeetPrivacy,
  type MeetRecord,
} from '../contract/index.ts';
import { load, newCompetition } from './competitions/testing.ts';
import { clock } from './core/clock.ts';
import { answer, newMeet } from './meets/testing.ts';
import { newClub, startServer, type Client } from './testing.ts';
import { FRIDAY, pass } from './toldTable.ts';

const DAY = 24 * 3600;

let server: Awaited<ReturnType<typeof startServer>>;
let host: Client;
let ana: Client;
let bo: Client;
beforeEach(async () => {
  clock.set(FRIDAY);
  server = await startServer();
  [host, ana, bo] = ['Host', 'Ana', 'Bo'].map((name) => server.newPerson(name)) as [Client, Client, Client];
});
afterEach(async () => {
  await server.close();
  clock.reset();
});

async function ok(request: ReturnType<Client['get']>) {
  const { status, body } = await request;
  if (status >= 300) throw new Error(`${status}: ${JSON.stringify(body)}`);
  return body;
}

const notificationsOf = async (person: Client): Promise<string[]> =>
  (await ok(person.get('/notifications'))).map(({ title, body }: { title: string; body: string }) =>
    `${title}: ${body}`.replaceAll('\u00a0', ' '),
  );

/** What Ana reads before and after the host, or a captain, decides about her. */
async function decided(decide: () => Promise<unknown>): Promise<string[][]> {
  const before = await notificationsOf(ana);
  await decide();
  return [before, await notificationsOf(ana)];
}

async function inMeet(by: Client, status: MeetParticipantStatus, reply?: MeetParticipantStatus) {
  const meet = await newMeet(host, { name: 'Club night', auto_approval: false });
  const { id } = await answer(by, meet.id, status, { ref_id: ana.id });
  if (reply !== undefined) await answer(ana, meet.id, reply);
  return decided(() => ok(host.del(`/meets/${meet.id}/participants/${id}`)));
}

async function guestInMeet() {
  const meet = await newMeet(host, { name: 'Club night' });
  await answer(ana, meet.id, MeetParticipantStatus.Approved);
  await ok(host.put(`/meets/${meet.id}`, { auto_approval: false }));
  const guest = {
    ref_type: MeetParticipantType.PlusOne,
    external_reference: JSON.stringify({ name: 'Cy' }),
  };
  const { id } = await answer(ana, meet.id, MeetParticipantStatus.Requested, guest);
  return decided(() => ok(host.del(`/meets/${meet.id}/participants/${id}`)));
}

async function inClub(status: GroupUserStatus) {
  const club = await newClub(host, [], { enable_auto_approval: false });
  const path = `/groups/${club.id}/users/${ana.id}`;
  await ok((status === GroupUserStatus.Request ? ana : host).put(path, { status }));
  return decided(() => ok(host.del(path)));
}

const newCup = (about: object = {}) =>
  newCompetition(host, { draw_format: CompetitionDrawFormatType.SingleRoundRobin }, about);

async function inCup(by: Client, entry: object) {
  const path = `/competitions/${(await newCup()).id}/participants`;
  const { id } = await ok(by.post(path, { reference_id: ana.id, ...entry }));
  return decided(() => ok(host.del(`${path}/${id}`)));
}

async function inTeam() {
  const cup = await newCup({ participant_min_size: 1, participant_max_size: 2 });
  const path = `/competitions/${cup.id}/teams`;
  const { id } = await ok(bo.post(path, { name: 'Bears', members: [{ player_id: ana.id }] }));
  const own = (await load(host, cup.id)).participants.find(({ reference_id }) => reference_id === ana.id)!;
  return decided(() => ok(bo.del(`${path}/${id}/members/${own.id}`)));
}

async function inSingles() {
  const cup = await newCup({ participant_type: CompetitionParticipantType.SinglePlayer });
  const path = `/competitions/${cup.id}/teams`;
  const { id } = await ok(ana.post(path, { name: 'Ana', members: [] }));
  return decided(() => ok(host.put(`${path}/${id}`, { status: CompetitionTeamStatus.Withdrawn })));
}

/** The meets that a stranger finds, before and after the club becomes private. */
async function inPrivateClub() {
  const { id } = await newClub(host);
  const weekly = {
    id: randomUUID(),
    context: 'group',
    context_id: id,
    context_data: '',
    frequency_unit: 1,
    start_time: DAY / 2,
    publish_lead_time: 4 * DAY,
    duration: 7200,
    num_players: 4,
    privacy: MeetPrivacy.Public,
    participants: [],
  };
  await ok(host.post('/schedules', weekly));
  const found = async () =>
    (await ok(ana.get('/meets?community_ids=1'))).meets.map((meet: MeetRecord) => meet.schedule_week);
  pass(DAY);
  const before = await found();
  await ok(host.put(`/groups/${id}`, { visibility: GroupVisibility.Private }));
  pass(7 * DAY);
  return [before, await found()];
}

const cupDay = 'Spring cup, Fri, 12 Mar, 12:00 PM';
const night = 'Club night, Sat, 6 Mar, 12:00 PM';
const noHost = `${night}. The host didn't accept your request.`;
const noOrganizers = `No spot this time: ${cupDay}. The organizers didn't accept your request.`;

test.each<[string, () => Promise<unknown[][]>, unknown[], unknown[]]>([
  ['only new meets of a club that becomes private are private', inPrivateClub, ['2027-W10'], ['2027-W10']],
  [
    "a meet's invitation that is taken back is gone",
    () => inMeet(host, MeetParticipantStatus.Invited),
    [`Host invited you to play: ${night}. Are you in?`],
    [],
  ],
  [
    "a meet's invitation that is taken back after a maybe is gone",
    () => inMeet(host, MeetParticipantStatus.Invited, MeetParticipantStatus.Maybe),
    [`Host invited you to play: ${night}. Are you in?`],
    [],
  ],
  [
    "a club's invitation that is taken back is gone",
    () => inClub(GroupUserStatus.Invited),
    ['Host invited you to Smash: Take a look around and join if you like it.'],
    [],
  ],
  [
    "a competition's invitation that is taken back is gone",
    () => inCup(host, { status: CompetitionParticipantStatus.Invited }),
    [`Host invited you to compete: ${cupDay}. Are you in?`],
    [],
  ],
  ["a team's invitation that is taken back is gone", inTeam, [`Bo wants you on Bears: ${cupDay}`], []],
  [
    'whoever asks to join a meet reads that the host said no',
    () => inMeet(ana, MeetParticipantStatus.Requested),
    [],
    [`No spot this time: ${noHost}`],
  ],
  [
    'whoever asks for a guest reads that the host said no',
    guestInMeet,
    [],
    [`No spot for Cy this time: ${noHost}`],
  ],
  [
    'whoever asks to watch a competition reads that the organizers said no',
    () => inCup(ana, { role: CompetitionParticipantRole.Spectator }),
    [],
    [noOrganizers],
  ],
  ['whoever asks to compete in singles reads that the organizers said no', inSingles, [], [noOrganizers]],
])('%s', async (_, change, before, after) => {
  expect(await change()).toEqual([before, after]);
});
