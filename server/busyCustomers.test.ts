/** @jest-environment node */
// The busiest customers who mean well. A limit that they meet is wrong.
import { randomUUID } from 'node:crypto';
import { StatementSync } from 'node:sqlite';
import {
  ChannelType,
  CompetitionDrawFormatType,
  CompetitionParticipantStatus,
  CompetitionStatus,
  CompetitionTeamContextType,
  ContentChannelType,
  ContentType,
  DenormalizedGroupScope,
  GetMeetsScopes,
  GroupCreateMeetPermission,
  GroupUserStatus,
  GroupVisibility,
  MeetParticipantStatus,
  MeetPrivacy,
  MOST_IDS,
  ScheduleFrequencyType,
  type ClubRecord,
  type MeetRecord,
} from '../contract/index.ts';
import { competitions } from './competitions/stored.ts';
import { newCompetition } from './competitions/testing.ts';
import { clock } from './core/clock.ts';
import { transaction } from './core/data/db.ts';
import { links } from './core/data/links.ts';
import { CLUB, memberships } from './groups/clubs.ts';
import { meets, indexClubsOf } from './meets/stored.ts';
import { answer, newMeet } from './meets/testing.ts';
import { newClub, startServer, wholeList, type Client } from './testing.ts';

const HOUR = 3600;
const DAY = 24 * HOUR;
const { Approved, Invited } = MeetParticipantStatus;

let server: Awaited<ReturnType<typeof startServer>>;
beforeEach(async () => void (server = await startServer({ devEndpoints: false })));
afterEach(() => server.close());

const times = <T>(count: number, make: (index: number) => T): T[] =>
  Array.from({ length: count }, (_, index) => make(index));

/** Each has a phone that gets pushes. */
const crowd = (count: number): Client[] =>
  transaction(() =>
    times(count, (i) => {
      const device = { device_id: `phone ${i}`, notification_token: `token ${i}` };
      return server.newPerson(`Player ${i}`, { devices: [device as never] });
    }),
  );

/** A club whose members are added at once, since each would be announced to all others. */
async function largeClub(admin: Client, people: readonly Client[]): Promise<ClubRecord> {
  const club = await newClub(admin, [], { enable_chat: false });
  const membership = { group_id: club.id, status: GroupUserStatus.Member, joined_at: clock.now() };
  const settings = { is_mute: false, is_pinned: false, is_active: true };
  transaction(() => {
    for (const { id: user_id } of people) {
      memberships.add({ id: `${club.id}.${user_id}`, user_id, ...membership, ...settings });
      links.set(user_id, CLUB, club.id, membership.status, membership.joined_at);
    }
  });
  return (await admin.put(`/groups/${club.id}`, { enable_chat: true })).body;
}

/** How many queries an action runs. Only a benchmark can compare times: `npm run bench -- growth`. */
async function queriesOf(act: () => Promise<unknown>): Promise<number> {
  const spies = (['all', 'get', 'run'] as const).map((way) => jest.spyOn(StatementSync.prototype, way));
  await act();
  const count = spies.reduce((sum, { mock }) => sum + mock.calls.length, 0);
  for (const spy of spies) spy.mockRestore();
  return count;
}
/** Far fewer than the people, meets or competitions that are there. */
const FEW = 60;

const home = () =>
  `/meets?filter=related&scope=${GetMeetsScopes.DENORMALIZED}&min_end_datetime=${clock.now()}&limit=${MOST_IDS}`;

test('a club of 2,000 with 30 meets a day', async () => {
  const host = server.newPerson('Host');
  const people = crowd(2000);
  const [ana] = people as [Client];
  const club = await largeClub(host, people);
  const groups = [{ groupId: club.id, groupTagIds: [] }];
  const participants = people.slice(-12).map(({ id }) => ({ reference_id: id, status: Approved }));
  const about = { groups, participants, privacy: MeetPrivacy.Private, num_players: 16 };
  const first = meets.get((await newMeet(host, about)).id)!;
  const ids = transaction(() =>
    times(30 * 14, (i) => {
      const start_datetime = clock.now() + Math.floor(i / 30) * DAY + (i % 30) * (HOUR / 2);
      const end_datetime = start_datetime + 2 * HOUR;
      const meet = meets.add({ ...first, id: undefined, start_datetime, end_datetime });
      indexClubsOf(meet);
      return meet.id;
    }),
  );
  await answer(ana, ids.at(-1)!, Approved);

  const { body, next } = await ana.get(home());
  expect([body.meets[0].id, next]).toEqual([ids.at(-1), `${MOST_IDS}`]);
  const listed = await wholeList<MeetRecord>(ana, home());
  expect(new Set(listed.map(({ id }) => id))).toEqual(new Set([first.id, ...ids]));
});

test('a club of 2,000 that keeps score', async () => {
  const host = server.newPerson('Host');
  const people = crowd(2000);
  const club = await largeClub(host, people);
  const tag = { id: randomUUID(), tag: 'Seniors', user_ids: people.map(({ id }) => id) };
  await host.post(`/groups/${club.id}/tags`, tag);
  const groups = [{ groupId: club.id, groupTagIds: [tag.id] }];
  const privacy = MeetPrivacy.Private;
  const participants = people.slice(0, 2).map(({ id }) => ({ reference_id: id, status: Approved }));
  const meet = await newMeet(host, { groups, participants, privacy, silent: true });
  const [one, two] = meet.participants.slice(-2).map(({ id }) => ({
    context_type: CompetitionTeamContextType.MeetCustom,
    members: [{ meet_participant_id: id }],
  }));
  const sides = { team_1: one, team_2: two, scores: [{}] };
  const { body } = await host.put(`/meets/${meet.id}/matches/generate`, { matches: [sides] });
  const set = `/competitions/scores/${body.matches[0].scores[0].id}`;
  expect(await queriesOf(() => host.put(set, { team1_score: 1 }))).toBeLessThan(FEW);
  expect((await people[0]!.get(`/meets/${meet.id}/matches`)).body).toMatchObject([
    { scores: [{ team1_score: 1 }] },
  ]);
});

test('a club of 2,000 that chats and reads', async () => {
  const host = server.newPerson('Host');
  const people = crowd(2000);
  const [ana, bo] = people as [Client, Client];
  const { id: group_id } = await largeClub(host, people);
  const [chat] = (await ana.get(`/channels/by-reference?type=${ChannelType.Group}&ids=${group_id}`)).body;
  const say = () => bo.post(`/channels/${chat.id}/messages`, { content: 'Who is in tonight?' });
  const source_channel = { type: ContentChannelType.Group, group_id };
  const news = { body: 'Two new courts', type: ContentType.Announcement, source_channel };
  expect(await queriesOf(say)).toBeLessThan(FEW);
  await host.post('/content', news);
  expect((await ana.get('/notifications')).body).toMatchObject([{ body: news.body }]);
});

test('a town whose clubs have played for years', async () => {
  const [host, ana] = [server.newPerson('Host'), server.newPerson('Ana')];
  const club = await newClub(host, [], { visibility: GroupVisibility.Public });
  const groups = [{ groupId: club.id, groupTagIds: [] }];
  const first = meets.get((await newMeet(host, { groups })).id)!;
  const end_datetime = clock.now() - DAY;
  transaction(() =>
    times(5000, (i) => {
      const privacy = i % 2 ? MeetPrivacy.Public : MeetPrivacy.Private;
      indexClubsOf(meets.add({ ...first, id: undefined, end_datetime, privacy }));
    }),
  );
  const town = `/groups?community_ids=1&scopes=${DenormalizedGroupScope.Counts}`;
  const countsFor = async (who: Client) => (await who.get(town)).body.groups[0].counts;
  expect(await countsFor(ana)).toMatchObject({ active_meets: 1, past_meets: 2500 });
  expect(await countsFor(host)).toMatchObject({ active_meets: 1, past_meets: 5000 });
  expect(await queriesOf(() => ana.get(town))).toBeLessThan(FEW);
});

test('a host with ten meets a day, who is invited to 200 others', async () => {
  const [host, friend] = [server.newPerson('Host'), server.newPerson('Friend')];
  const own: number[] = [];
  for (let i = 0; i < 10 * 14; i++) {
    const start_datetime = clock.now() + DAY * Math.floor(i / 10) + HOUR * (1 + (i % 10));
    own.push((await newMeet(host, { start_datetime })).id);
  }
  const participants = [{ reference_id: host.id, status: Invited }];
  const invitation = { start_datetime: clock.now() + HOUR, privacy: MeetPrivacy.Private, participants };
  for (let i = 0; i < 200; i++) await newMeet(friend, invitation);
  const listed = await wholeList(host, home());
  expect(listed.slice(0, own.length).map(({ id }) => id)).toEqual(own);
  expect(listed).toHaveLength(own.length + 200);
  expect(await wholeList(friend, '/meets?community_ids=1&scope=SUMMARY')).toHaveLength(own.length + 200);
});

test('a league of 64 teams that its organiser enters by hand', async () => {
  const organiser = server.newPerson('Omar');
  const format = { draw_format: CompetitionDrawFormatType.SingleRoundRobin };
  const { id } = await newCompetition(organiser, format, { participant_max_size: 10 });
  const players = crowd(64 * 8);
  const statuses = new Set<number>();
  for (let place = 0; place < 64; place++) {
    const team = await organiser.post(`/competitions/${id}/teams`, { name: `Team ${place}` });
    const members = players
      .slice(8 * place, 8 * (place + 1))
      .map((player) => ({ player_id: player.id, status: CompetitionParticipantStatus.Invited }));
    const invited = await organiser.post(`/competitions/${id}/teams/${team.body.id}/members`, { members });
    statuses.add(team.status).add(invited.status);
  }
  expect([...statuses]).toEqual([200]);
});

test('a coach who invites 30 of 300 clients to each of 20 trainings a day', async () => {
  const coach = server.newPerson('Coach');
  const clients = crowd(300);
  for (let training = 0; training < 2 * 20; training++) {
    const start = (30 * training) % clients.length;
    const participants = clients
      .slice(start, start + 30)
      .map(({ id }) => ({ reference_id: id, status: Invited }));
    // Throws if it is refused.
    await newMeet(coach, { participants, privacy: MeetPrivacy.Private, name: `Training ${training}` });
  }
  expect((await clients[0]!.get(home())).body.meets).toHaveLength(4);
});

test('a teacher who plans a weekly training of 28 players for a year', async () => {
  const teacher = server.newPerson('Teacher');
  const players = crowd(28);
  const participants = players.map(({ id }) => ({ reference_id: id, status: Invited }));
  const weekly = { repeat_interval: ScheduleFrequencyType.Weekly, repeat_count: 52 };
  // Throws if it is refused.
  await newMeet(teacher, { participants, privacy: MeetPrivacy.Private, num_players: 28, ...weekly });
  expect(await wholeList(players[27]!, home())).toHaveLength(53);
});

test('a player who goes home after the first match, and a substitute for the second', async () => {
  const [host, ana, bo, cy] = crowd(4) as [Client, Client, Client, Client];
  const create_meet_permission = GroupCreateMeetPermission.AdminMember;
  const club = await newClub(server.newPerson('Admin'), [host, ana, bo, cy], { create_meet_permission });
  const { id, start_datetime } = await newMeet(host, { groups: [{ groupId: club.id }] });
  const [first, opponent] = [await answer(ana, id, Approved), await answer(bo, id, Approved)];
  clock.set((start_datetime + HOUR) * 1000);
  const play = async (...players: { id: number }[]) => {
    const [team_1, team_2] = players.map((player) => ({
      context_type: CompetitionTeamContextType.MeetCustom,
      members: [{ meet_participant_id: player.id }],
    }));
    const scores = [{ team1_score: 6, team2_score: 4 }];
    await host.put(`/meets/${id}/matches/generate`, { matches: [{ team_1, team_2, scores, status: 3 }] });
  };
  await play(first, opponent);
  await host.put(`/meets/${id}/participants/${first.id}`, { status: MeetParticipantStatus.Spectator });
  const substitute = { ref_id: cy.id, status: Approved };
  await play((await host.post(`/meets/${id}/participants`, substitute)).body, opponent);
  const played = async (of: Client) =>
    (await host.get(`/statistics/match-history?user_id=${of.id}`)).body.length;
  const counts = [await played(ana), await played(bo), await played(cy)];
  clock.reset();
  expect(counts).toEqual([1, 2, 1]);
});

test('a town with 300 competitions that nobody ended', async () => {
  const [organiser, ana] = [server.newPerson('Omar'), server.newPerson('Ana')];
  const format = { draw_format: CompetitionDrawFormatType.SingleElimination };
  const old = competitions.get((await newCompetition(organiser, format)).id)!;
  const [start_datetime, end_datetime] = [clock.now() - 60 * DAY, clock.now() - 59 * DAY];
  transaction(() => {
    const abandoned = { start_datetime, end_datetime, status: CompetitionStatus.Started };
    competitions.patch(old.id, abandoned);
    for (let i = 1; i < 300; i++) competitions.add({ ...old, ...abandoned, id: undefined });
  });
  const { id } = await newCompetition(organiser, format);
  const town = `/competitions?community_id=1&status=${CompetitionStatus.Open},${CompetitionStatus.Started}&scopes=TEAMS`;
  expect((await ana.get(town)).body).toMatchObject([{ id }]);
  expect(await queriesOf(() => ana.get(town))).toBeLessThan(FEW);
  // Who organises one can still end it.
  const own = await organiser.get(`/competitions?user_id=${organiser.id}&active_only=1`);
  expect(own.body.map((each: { id: string }) => each.id).toSorted()).toEqual([old.id, id].toSorted());
});

test('a host who writes to the 60 people whom she has invited', async () => {
  const host = server.newPerson('Host');
  const invited = crowd(60);
  const participants = invited.map(({ id }) => ({ reference_id: id, status: Invited }));
  await newMeet(host, { participants, privacy: MeetPrivacy.Private });
  const statuses = new Set<number>();
  for (const { id: user_id } of invited) {
    const chat = { id: randomUUID(), type: ChannelType.None, users: [{ user_id }] };
    await host.post('/channels', chat);
    const sent = await host.post(`/channels/${chat.id}/messages`, { content: 'Can you bring balls?' });
    statuses.add(sent.status);
  }
  expect([...statuses]).toEqual([200]);
});
