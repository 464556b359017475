import { randomUUID } from 'node:crypto';
import { rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import {
  communitiesById,
  GroupUserStatus,
  MeetParticipantStatus,
  ScheduleFrequencyType,
  UserRelationsType,
  wallTimeAt,
  type MeetRecord,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { jobs } from '../core/jobs.ts';
import { notices } from '../core/live/notify.ts';
import { clubs, setStatus } from '../groups/index.ts';
import { meetEvent } from './hooks.ts';
import { isInPast } from './rules/times.ts';
import type { Entry } from './stored.ts';
import { people } from '../permissionTable.ts';
import { newClub, startServer, type Client } from '../testing.ts';
import { answer, newMeet } from './testing.ts';

const HOUR = 3600;
const DAY = 24 * HOUR;
const LOS_ANGELES = 4;
const file = join(tmpdir(), `meets-${randomUUID()}.sqlite`);
let server: Awaited<ReturnType<typeof startServer>>;
let host: Client;
const said = jest.fn();
meetEvent.on((meet, event) => said(meet.id, event));

beforeAll(async () => {
  server = await startServer({ db: file });
  host = server.newPerson('Hanh');
});
beforeEach(() => said.mockReset());
afterAll(async () => {
  await server.close();
  for (const end of ['', '-wal', '-shm']) rmSync(file + end, { force: true });
});

const titles = (person: Client) => notices.where({ user_id: person.id }).map(({ title }) => title);
const found = async (viewer: Client, query: string): Promise<number[]> =>
  (await viewer.get(`/meets?${query}`)).body.meets.map(({ id }: MeetRecord) => id);

test('an unchanged meet is not sent again, and a deleted one is reported by its hash', async () => {
  const meet = await newMeet(host, { community_id: 20 });
  const guest = server.newPerson('Guest');
  const { body } = await guest.get(`/meets/${meet.id}`);
  expect((await guest.get(`/meets/${meet.id}?hash=${body.hash}`)).status).toBe(304);
  expect((await guest.get(`/meets/by-ids?ids=${meet.id}&hashes=${body.hash}`)).body).toEqual({ meets: [] });
  await host.put(`/meets/${meet.id}`, { notes: 'Bring water' });
  const list = (await guest.get(`/meets?community_ids=1&hashes=${body.hash}`)).body.meets;
  expect(list.find(({ id }: MeetRecord) => id === meet.id)).toMatchObject({ notes: 'Bring water' });
  await host.del(`/meets/${meet.id}`);
  expect((await guest.get(`/meets?hashes=${body.hash}`)).body.meets).toContainEqual({
    id: meet.id,
    deleted_at: expect.any(Number),
  });
  expect((await guest.get(`/meets/${meet.id}`)).status).toBe(404);
});

test('a private meet shows strangers only its public fields, and its link grants access for a day', async () => {
  const meet = await newMeet(host, { privacy: 2, name: 'Secret' });
  const stranger = server.newPerson('Stranger');
  const refused = await stranger.get(`/meets/${meet.id}`);
  expect([refused.status, refused.body.not_authorized, refused.body.name]).toEqual([403, true, 'Secret']);
  expect(refused.body).not.toHaveProperty('participants');
  expect((await answer(stranger, meet.id, 1)) as object).toMatchObject({ error_code: 'not_authorized' });
  expect(await found(stranger, 'community_ids=1')).not.toContain(meet.id);

  const opened = await stranger.get(`/meets/${meet.id}?access_token=${meet.access_token}`);
  expect(opened.body.access_token).toBe(meet.access_token);
  expect((await answer(stranger, meet.id, 1)).status).toBe(1);
  expect((await stranger.get(`/meets/${meet.id}`)).body).not.toHaveProperty('access_token');
});

test('a private meet stays open to whoever only loses a role, but not to a coach who is removed', async () => {
  const [collector, next, coach, removed] = people(server, 'Collector', 'Next', 'Coach', 'Removed');
  const { id, access_token } = await newMeet(host, { privacy: 2 });
  const change = async (person: Client, roles: object) => {
    await person.get(`/meets/${id}?access_token=${access_token}`);
    const entry = await answer(person, id, MeetParticipantStatus.Spectator);
    expect((await host.put(`/meets/${id}/participants/${entry.id}`, roles)).status).toBe(200);
  };
  for (const person of [collector, next]) await change(person, { is_payment_collector: true });
  for (const person of [coach, removed]) await change(person, { is_coach: true });
  await change(coach, { is_coach: false });
  await change(removed, { is_coach: false, status: MeetParticipantStatus.Spectator });
  const opened = await Promise.all([collector, coach, removed].map((person) => person.get(`/meets/${id}`)));
  expect(opened.map(({ status }) => status)).toEqual([200, 200, 403]);
});

test('a location id cannot be used to read another location', async () => {
  const { location_id } = await newMeet(host, { privacy: 2, location: { name: '12 Quiet St' } });
  const stranger = server.newPerson('Stranger');
  const own = await newMeet(stranger, { location: { name: 'Park' } });
  const { body } = await stranger.put(`/meets/${own.id}`, { location_id });
  expect(body.location.name).toBe('Park');
  expect((await newMeet(stranger, { location: undefined, locationId: location_id })).location).toBeNull();
});

test('lists filter by location, time of day and free spots', async () => {
  const evening = Math.ceil(clock.now() / DAY) * DAY + 2 * DAY + 12 * HOUR; // 19:00 in Vietnam
  const near = { name: 'Near', latitude: 10.78, longitude: 106.7 };
  const meet = await newMeet(host, { start_datetime: evening, num_players: 1, location: near });
  const viewer = server.newPerson('Viewer');
  const query = `scope=SUMMARY&community_ids=1&sport_ids=2&min_start_datetime=${clock.now()}`;
  const at = (latitude: number) => `${query}&max_distance=5&longitude=106.7&latitude=${latitude}`;
  expect(await found(viewer, `${query}&times=evenings`)).toContain(meet.id);
  expect(await found(viewer, `${query}&times=mornings,afternoons`)).not.toContain(meet.id);
  expect(await found(viewer, at(10.8))).toContain(meet.id);
  expect(await found(viewer, at(11.8))).not.toContain(meet.id);
  await answer(viewer, meet.id, 1);
  expect(await found(viewer, `${query}&not_full=1`)).not.toContain(meet.id);
  expect(await found(viewer, `filter=related&min_end_datetime=${clock.now()}`)).toEqual([meet.id]);
});

test('a new meet has the settings of its request', async () => {
  const settings = {
    allow_player_scoring: true,
    blind_teams: HOUR,
    cancellation_threshold: HOUR,
    fee_amount: 5,
  };
  expect(await newMeet(host, settings)).toMatchObject(settings);
});

test('a meet has one collector, no guests without a player, and DUPR settings only in pickleball', async () => {
  const [an, bo] = [server.newPerson('An'), server.newPerson('Bo')];
  const player = ({ id }: Client, more = {}) => ({ reference_type: 1, reference_id: id, status: 1, ...more });
  const meet = await newMeet(host, {
    sport_config: { dupr_submit: true, dupr_account: 3 },
    participants: [player(an, { is_payment_collector: true }), player(bo, { reference_type: 3 })],
  });
  expect([meet.participants.length, meet.sport_config]).toEqual([2, null]);
  const participants = [player(bo, { is_payment_collector: true })];
  const { body } = await host.put(`/meets/${meet.id}`, { participants });
  const collectors = body.participants.filter((entry: Entry) => entry.is_payment_collector);
  expect(collectors.map((entry: Entry) => entry.reference_id)).toEqual([bo.id]);
});

test('saving a stale editor form does not overwrite RSVPs', async () => {
  const meet = await newMeet(host);
  const [late, invited] = [server.newPerson('Late'), server.newPerson('Invited')];
  await answer(late, meet.id, 1);
  const entry = { reference_type: 1, reference_id: invited.id, status: 3, tags: '' };
  const stale = { reference_type: 1, reference_id: late.id, status: 3, tags: '' };
  const { body } = await host.put(`/meets/${meet.id}`, {
    ...meet,
    start_datetime: meet.start_datetime + HOUR,
    end_datetime: meet.end_datetime,
    participants: [entry, stale],
  });
  expect(body.participants.map(({ status }: { status: number }) => status)).toEqual([0, 1, 3]);
  expect(body.end_datetime).toBe(body.start_datetime + body.duration);
  expect(said).toHaveBeenLastCalledWith(meet.id, 'meet.updated_time');
  expect(titles(invited)).toContain('Hanh invited you to play');
  expect(await found(late, `filter=related&min_end_datetime=${meet.end_datetime + 1}`)).toEqual([meet.id]);
  jobs.runDue(clock.now() + HOUR);
  expect(titles(late)).toEqual([`${meet.name} has a new time`]);
  expect((await late.put(`/meets/${meet.id}`, { name: 'Mine' })).status).toBe(403);

  const past = { start_datetime: clock.now() - 60 };
  expect((await host.put(`/meets/${meet.id}`, past)).body.error_code).toBe('start_datetime_in_past');
  expect((await host.post('/meets', { ...meet, ...past })).body.error_code).toBe('start_datetime_in_past');
});

test('a host is reminded a day before the start of requests that are still open', async () => {
  const owner = server.newPerson('Owner');
  const start = clock.now() + 3 * DAY;
  const { id } = await newMeet(owner, { auto_approval: false, start_datetime: start });
  const ask = async (name: string) => {
    const person = server.newPerson(name);
    const entry = await answer(person, id, MeetParticipantStatus.Approved);
    return { person, path: `/meets/${id}/participants/${entry.id}` };
  };
  const [accepted, withdrawn] = [await ask('Accepted'), await ask('Withdrawn')];
  await owner.put(accepted.path, { status: MeetParticipantStatus.Approved });
  await withdrawn.person.del(withdrawn.path);
  const { person: blocked } = await ask('Blocked');
  for (const name of ['Open', 'Other']) await ask(name);
  const block = { type: UserRelationsType.Block, target_user_id: blocked.id };
  await owner.post(`/users/${owner.id}/relations`, block);
  await owner.put(`/meets/${id}`, { start_datetime: start + DAY });

  const asked = titles(owner).length;
  /** The latest comes first. */
  const reminders = (until: number) => {
    jobs.runDue(until);
    return titles(owner).slice(0, -asked);
  };
  expect(reminders(start - HOUR)).toEqual([]);
  expect(reminders(start + DAY - HOUR)).toEqual(['Open and 1 more want to join']);
});

test('a club meet can be restricted to a tag, and creating one needs permission', async () => {
  const { body: club } = await host.post('/groups', {
    name: 'Racket',
    type: 1,
    community_id: 1,
    sport_id: 2,
    visibility: 2,
  });
  const [member, holder, outsider] = ['Member', 'Holder', 'Outsider'].map((name) =>
    server.newPerson(name),
  ) as [Client, Client, Client];
  for (const { id } of [member, holder]) setStatus(clubs.get(club.id)!, id, GroupUserStatus.Member, null);
  const tag = randomUUID();
  await host.post(`/groups/${club.id}/tags`, { id: tag, tag: 'Team A', user_ids: [holder.id] });
  const groups = [{ groupId: club.id, groupTagIds: [tag] }];
  expect(
    (
      await outsider.post('/meets', {
        start_datetime: clock.now() + HOUR,
        community_id: 1,
        sport_id: 2,
        groups,
      })
    ).status,
  ).toBe(403);

  const meet = await newMeet(host, { privacy: 2, groups });
  expect([titles(holder).length, titles(member).length]).toEqual([1, 0]);
  const statuses = await Promise.all([holder, member].map((viewer) => viewer.get(`/meets/${meet.id}`)));
  expect(statuses.map(({ status }) => status)).toEqual([200, 403]);
  expect(await found(holder, 'filter=related')).toEqual([meet.id]);
  expect((await host.get(`/groups/${club.id}/activities`)).body).toMatchObject([
    { id: meet.id, context: 'meet' },
  ]);
  await host.del(`/groups/${club.id}`);
  expect((await host.get(`/meets/${meet.id}`)).body.groups).toEqual([]);
});

test('two hosts who each remove a tag do not open the meet to the whole club', async () => {
  const club = await newClub(host, []);
  const [a, b] = [randomUUID(), randomUUID()];
  for (const id of [a, b]) await host.post(`/groups/${club.id}/tags`, { id, tag: id.slice(0, 8) });
  const meet = await newMeet(host, { groups: [{ groupId: club.id, groupTagIds: [a, b] }] });
  const save = async (groupTagIds: object) => {
    const change = { club_tags: { groupId: club.id, groupTagIds } };
    const { status, body } = await host.put(`/meets/${meet.id}`, change);
    return status === 200 ? body.groups[0].groupTagIds : status;
  };
  expect(await save({ added: [], removed: [a] })).toEqual([b]);
  expect(await save({ added: [], removed: [b] })).toBe(409);
  expect(await save([])).toEqual([]);
});

test('only a member of its club can host a meet in place of its creator', async () => {
  const [member, outsider] = [server.newPerson('Member'), server.newPerson('Outsider')];
  const club = await newClub(host, [member]);
  const hostsWith = async ({ id: reference_id }: Client) => {
    const participants = [{ reference_id, is_host: true, status: MeetParticipantStatus.Spectator }];
    const groups = [{ groupId: club.id, groupTagIds: [] }];
    const meet = await newMeet(host, { groups, participants });
    return meet.participants.filter(({ is_host }) => is_host).map((entry) => entry.reference_id);
  };
  expect(await hostsWith(outsider)).toEqual([host.id, outsider.id]);
  expect(await hostsWith(member)).toEqual([member.id]);
  expect(titles(member)).toContainEqual(expect.stringContaining("You're hosting"));
  expect(titles(member)).not.toContainEqual(expect.stringContaining('invited you'));
});

test('players can still read that a deleted meet was canceled, or that they had been taken off', async () => {
  const [player, removed, other] = people(server, 'Player', 'Removed', 'Other');
  const { id, name } = await newMeet(host);
  for (const who of [player, removed, other]) {
    await host.post(`/meets/${id}/participants`, { ref_id: who.id });
    await answer(who, id, MeetParticipantStatus.Approved);
  }
  await answer(other, id, MeetParticipantStatus.Declined);
  await server.anybody.put('/dev/clock', { by: 1 });
  await host.post(`/meets/${id}/participants`, {
    ref_id: removed.id,
    status: MeetParticipantStatus.Spectator,
  });
  await host.put(`/meets/${id}/cancellation`);
  await host.del(`/meets/${id}`);
  expect((await player.get('/notifications')).body).toMatchObject([
    { title: `${name} was canceled`, uri: '' },
  ]);
  expect((await removed.get('/notifications')).body).toMatchObject([{ title: 'No spot this time', uri: '' }]);
  expect(titles(other)).toEqual([]);
  expect(notices.where({ user_id: host.id }).filter(({ uri }) => !uri)).toEqual([]);
});

test('weekly repeats keep their time of day when the clocks change', async () => {
  const coach = server.newPerson('Coach');
  await newMeet(coach, {
    community_id: LOS_ANGELES,
    repeat_interval: ScheduleFrequencyType.Weekly,
    repeat_count: 35,
  });
  const { meets } = (await coach.get('/meets?filter=related')).body;
  const { timezone } = communitiesById.get(LOS_ANGELES)!;
  const times = meets.map((meet: MeetRecord) => wallTimeAt(meet.start_datetime, timezone).timeOfDay);
  expect([times.length, new Set(times).size]).toEqual([36, 1]);
});

test('a promotion returns its reach, and is allowed once per audience', async () => {
  const meet = await newMeet(host);
  const somebody = server.newPerson('Somebody', { gender: 'N' });
  const wish = { audience: 'COMMUNITY', sport_level_ids: [2102], genders: ['N'], age_groups: [null] };
  const promote = (more: object) => host.post(`/meets/${meet.id}/promotion`, { ...wish, ...more });
  expect((await promote({ dry_run: true })).body).toEqual({ reach: 1 });
  expect((await promote({ dry_run: true, genders: [null, 'N'], sport_level_ids: [2101] })).body).toEqual({
    reach: 0,
  });
  expect((await promote({ dry_run: false })).body).toEqual({ reach: 1 });
  expect((await somebody.get('/notifications')).body).toMatchObject([
    {
      title: `Tennis: ${meet.name}`,
      body: expect.stringMatching(/^Hanh is looking for \d+ more players: .+, location to be decided\.$/),
    },
  ]);
  expect((await promote({ dry_run: true })).status).toBe(409);
  expect((await host.get(`/meets/${meet.id}`)).body.flags).toEqual({ COMMUNITY_PROMOTED: true });
});

test('teams stay hidden from players until the reveal time', async () => {
  const meet = await newMeet(host, { blind_teams: HOUR });
  const player = server.newPerson('Player');
  const { id } = await answer(player, meet.id, 1);
  await host.put(`/meets/${meet.id}/teams`, {
    teams: [{ id, tid: 'red_team', pid: null }],
    blind_teams: HOUR,
  });
  const team = async (viewer: Client) =>
    (await viewer.get(`/meets/${meet.id}`)).body.participants.find((entry: { id: number }) => entry.id === id)
      .team_id;
  expect([await team(host), await team(player)]).toEqual(['red_team', null]);
  expect(
    (await player.put(`/meets/${meet.id}/participants/${id}`, { status: 1, team_id: null })).status,
  ).toBe(200);
  clock.set((meet.start_datetime - HOUR) * 1000);
  expect(await team(player)).toBe('red_team');
  clock.reset();
});

test('data survives a restart, and jobs that fell due meanwhile are run', async () => {
  const meet = await newMeet(host, { num_players: 1 });
  const [first, waiting] = [server.newPerson('First'), server.newPerson('Waiting')];
  const { id } = await answer(first, meet.id, 1);
  await answer(waiting, meet.id, 2);
  const before = (await host.get(`/meets/${meet.id}`)).body;
  await server.restart();
  expect((await host.get(`/meets/${meet.id}`)).body).toEqual(before);
  await first.put(`/meets/${meet.id}/participants/${id}`, { status: -1 });
  expect(titles(waiting)).toEqual(["You're in!"]);

  await server.restart(meet.end_datetime + DAY);
  expect(said).toHaveBeenCalledWith(meet.id, 'meet.ended');
  expect(await answer(waiting, meet.id, 4)).toMatchObject({ status: 1 });
  clock.reset();
});

test('golf is in the past once its last tee time is', () => {
  const at = (time: string) => Date.parse(`2031-01-20T${time}-08:00`) / 1000;
  const golf = { start_datetime: at('22:00'), community_id: LOS_ANGELES, slots: [8 * HOUR, 9 * HOUR] };
  expect([at('08:30'), at('12:00')].map((now) => isInPast(golf, now))).toEqual([false, true]);
});

test('a cancelled meet is listed only for its participants', async () => {
  const meet = await newMeet(host);
  const [player, other] = [server.newPerson('Player'), server.newPerson('Other')];
  const invited = server.newPerson('Invited');
  await answer(player, meet.id, 1);
  await host.post(`/meets/${meet.id}/participants`, { ref_id: invited.id });
  await host.put(`/meets/${meet.id}/cancellation`);
  expect([await found(player, 'community_ids=1'), await found(other, 'community_ids=1')]).toEqual([
    expect.arrayContaining([meet.id]),
    expect.not.arrayContaining([meet.id]),
  ]);
  expect(titles(player)).toEqual([`${meet.name} was canceled`]);
  expect(titles(invited)).toContain(`${meet.name} was canceled`);
  expect((await answer(other, meet.id, 1)) as object).toMatchObject({ error_code: 'meet_over' });
});
