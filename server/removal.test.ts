import {
  ChannelType,
  CompetitionDrawFormatType,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionPrivacy,
  ContentChannelType,
  GroupGateType,
  GroupTagVisibility,
  GroupUserStatus,
  GroupVisibility,
  MeetParticipantStatus,
  MeetPrivacy,
  UserRelationsType,
} from '../contract/index.ts';
import { newCompetition } from './competitions/testing.ts';
import { wasRemoved } from './core/auth/permissions.ts';
import { sql } from './core/data/db.ts';
import { notices } from './core/live/notify.ts';
import { changeMeet } from './meets/index.ts';
import { answer, newMeet } from './meets/testing.ts';
import { newClub, startServer, type Client } from './testing.ts';

const { Approved, Declined, Invited, Maybe, Requested, Spectator, Waitlist } = MeetParticipantStatus;
const ELIMINATION = { draw_format: CompetitionDrawFormatType.SingleElimination };

let server: Awaited<ReturnType<typeof startServer>>;
let ana: Client;
let bo: Client;
let cy: Client;
beforeAll(async () => void (server = await startServer()));
beforeEach(() => {
  [ana, bo, cy] = [server.newPerson('Ana'), server.newPerson('Bo'), server.newPerson('Cy')];
});
afterAll(() => server.close());

const statusOf = async (reply: ReturnType<Client['get']>) => (await reply).status;

test("a removed club member can't open the club's private activities by link, unless invited", async () => {
  const club = await newClub(ana, [bo], { visibility: GroupVisibility.Private });
  const membership = `/groups/${club.id}/users/${bo.id}`;
  await ana.put(membership, { status: GroupUserStatus.Member });
  const meet = await newMeet(ana, { privacy: MeetPrivacy.Private, groups: [{ groupId: club.id }] });
  const competition = await newCompetition(ana, ELIMINATION, {
    privacy: CompetitionPrivacy.Private,
    references: [{ reference_type: 1, reference_id: club.id, sub_reference: '' }],
  });
  const opens = async (who: Client) => [
    await statusOf(who.get(`/meets/${meet.id}?access_token=${meet.access_token}`)),
    await statusOf(who.get(`/competitions/${competition.id}?access_token=${competition.access_token}`)),
  ];
  expect(await opens(bo)).toEqual([200, 200]);
  await ana.del(membership);
  expect([await opens(bo), await opens(cy)]).toEqual([
    [403, 403],
    [200, 200],
  ]);
  await ana.post(`/meets/${meet.id}/participants`, { ref_id: bo.id });
  expect((await opens(bo))[0]).toBe(200);
});

test("a removed club member has to ask for a spot in the club's next public meet, unless invited", async () => {
  const club = await newClub(ana, [bo, cy]);
  await ana.del(`/groups/${club.id}/users/${bo.id}`);
  await cy.del(`/groups/${club.id}/users/${cy.id}`);
  const [next, later] = [
    await newMeet(ana, { groups: [{ groupId: club.id }] }),
    await newMeet(ana, { groups: [{ groupId: club.id }] }),
  ];
  const joins = async (who: Client, { id }: { id: number }) => (await answer(who, id, Approved)).status;
  expect([await joins(bo, next), await joins(cy, next)]).toEqual([Requested, Approved]);
  await ana.post(`/meets/${later.id}/participants`, { ref_id: bo.id });
  expect(await joins(bo, later)).toBe(Approved);
});

test('a removed club member leaves its chat, gets no more notifications, and has to ask to return', async () => {
  const club = await newClub(ana, [bo]);
  const source_channel = { type: ContentChannelType.Group, group_id: club.id };
  const post = (await bo.post('/content', { body: 'Who plays?', source_channel, privacy_level: 4 })).body;
  const chats = async (who: Client) =>
    (await who.get(`/channels/by-reference?type=${ChannelType.Group}&ids=${club.id}`)).body;
  const [chat] = await chats(ana);
  await ana.del(`/channels/${chat.id}/users/${bo.id}`);
  await ana.post(`/channels/${chat.id}/users/${bo.id}`);
  expect(await chats(bo)).toHaveLength(1);

  const membership = `/groups/${club.id}/users/${bo.id}`;
  await ana.put(membership, { is_mute: true });
  await ana.del(membership);
  expect(await chats(bo)).toEqual([]);
  await ana.put(`/groups/${club.id}`, { visibility: GroupVisibility.Private });
  const before = notices.count({ user_id: bo.id });
  await ana.post('/content', { parent_content_id: post.content_id, body: 'We all do' });
  expect(notices.count({ user_id: bo.id })).toBe(before);

  const open = { visibility: GroupVisibility.Public, enable_auto_approval: true };
  await ana.put(`/groups/${club.id}`, open);
  const join = async () => (await bo.put(membership, { status: GroupUserStatus.Member })).body;
  expect(await join()).toMatchObject({ status: GroupUserStatus.Request });
  await ana.put(membership, { status: GroupUserStatus.Member });
  expect(await join()).toMatchObject({ status: GroupUserStatus.Member, is_mute: true });
  // Whoever was let in again and leaves by themselves can return.
  await ana.put(membership, { is_mute: false });
  await bo.del(membership);
  expect(await join()).toMatchObject({ status: GroupUserStatus.Member, is_mute: false });
});

test('where members approve, only an admin lets in whom one has removed, and reads of it', async () => {
  const club = await newClub(ana, [bo, cy]);
  await ana.put(`/groups/${club.id}`, { gate_type: GroupGateType.MemberGated });
  const membership = `/groups/${club.id}/users/${bo.id}`;
  await ana.del(membership);
  const letsIn = async (who: Client) =>
    (await who.put(membership, { status: GroupUserStatus.Member })).status;
  expect(await letsIn(cy)).toBe(409);
  await bo.put(membership, { status: GroupUserStatus.Request });
  const read = (who: Client) => notices.where({ user_id: who.id }).map(({ body }) => body);
  expect([read(ana), read(cy)]).toEqual([['An admin removed them earlier. Let them in again?'], []]);
  expect([await letsIn(cy), await letsIn(ana)]).toEqual([409, 200]);
});

test.each([
  ['removed', (entry: string) => ana.del(entry)],
  ['declined', (entry: string) => ana.put(entry, { status: Declined })],
  ['took off the list', (entry: string) => ana.put(entry, { status: Spectator })],
])('a player whom the host %s has to ask until a host lets them in', async (_, sendAway) => {
  const { id } = await newMeet(ana);
  const join = async () => (await answer(bo, id, Approved)).status;
  const leave = async () => bo.del(`/meets/${id}/participants/${(await answer(bo, id, Approved)).id}`);
  const entry = await answer(bo, id, Approved);
  await sendAway(`/meets/${id}/participants/${entry.id}`);
  expect(notices.where({ user_id: bo.id }).map(({ title }) => title)).toEqual(['No spot this time']);
  expect(await join()).toBe(Requested);
  await leave();
  const asked = await answer(bo, id, Approved);
  expect(asked.status).toBe(Requested);
  await ana.put(`/meets/${id}/participants/${asked.id}`, { status: Approved });
  await leave();
  expect(await join()).toBe(Approved);
});

test('a payment collector who no longer plays can open a private meet', async () => {
  const { id } = await newMeet(ana, { privacy: MeetPrivacy.Private });
  const invited = (await ana.post(`/meets/${id}/participants`, { ref_id: bo.id })).body;
  await answer(bo, id, Approved);
  const entry = `/meets/${id}/participants/${invited.id}`;
  const opens = async () => statusOf(bo.get(`/meets/${id}`));
  await ana.put(entry, { is_payment_collector: true });
  await ana.put(entry, { status: Spectator });
  expect(await opens()).toBe(200);
  await ana.put(entry, { is_payment_collector: false });
  await ana.put(entry, { status: Approved });
  await ana.put(entry, { status: Spectator });
  expect(await opens()).toBe(403);
  await ana.put(entry, { is_payment_collector: true });
  expect(await opens()).toBe(200);
});

test.each([
  ['deleted', (entry: string) => ana.del(entry)],
  ['changed', (entry: string) => ana.put(entry, { status: Spectator })],
])('a cancelled invitation is no removal (%s)', async (_, cancel) => {
  const { id } = await newMeet(ana);
  const invited = (await ana.post(`/meets/${id}/participants`, { ref_id: bo.id })).body;
  expect(invited.status).toBe(Invited);
  const { body } = await cancel(`/meets/${id}/participants/${invited.id}`);
  expect(body?.status).not.toBe(Invited);
  // The invitation is taken back, and nothing is said of it.
  expect(notices.where({ user_id: bo.id })).toEqual([]);
  expect((await answer(bo, id, Approved)).status).toBe(Approved);
});

test.each([
  // Who changes a player's entry to what, and whether a player who was in, or removed before, counts as removed.
  ['the player', Approved, false, false],
  ['the player', Maybe, false, true],
  ['the player', Spectator, false, true],
  ['the player', Declined, false, true],
  ['the player', Requested, false, true],
  ['a host', Approved, false, false],
  ['a host', Maybe, false, false],
  ['a host', Invited, false, false],
  ['a host', Spectator, true, true],
  ['a host', Declined, true, true],
  ['a host', Requested, false, true],
  ['the server', Approved, false, false],
  ['the server', Declined, false, true],
])('whether a player is removed, once %s sets the status %i', async (who, status, ...expected) => {
  const { id } = await newMeet(ana);
  const by = { 'the player': bo.id, 'a host': ana.id, 'the server': null }[who]!;
  const set = (changedBy: number | null, to: MeetParticipantStatus) =>
    changeMeet(id, { by: changedBy }, ({ participants }) => {
      participants.find(({ reference_id }) => reference_id === bo.id)!.status = to;
    });
  await answer(bo, id, Approved);
  set(by, status);
  const isRemoved = [wasRemoved(bo.id, 'meet', id)];
  set(ana.id, Approved);
  set(ana.id, Declined);
  set(by, status);
  expect([...isRemoved, wasRemoved(bo.id, 'meet', id)]).toEqual(expected);
});

test('what is remembered of former members is deleted with the club, meet or competition', async () => {
  const remembered = () =>
    sql(`SELECT kind FROM links WHERE user_id = ? AND kind NOT IN ('community', 'sport') ORDER BY kind`)
      .all(bo.id)
      .map(({ kind }) => kind);
  const club = `/groups/${(await newClub(ana, [bo])).id}`;
  await ana.put(`${club}/users/${bo.id}`, { is_mute: true });
  await ana.del(`${club}/users/${bo.id}`);
  const { id } = await newMeet(ana);
  const meet = `/meets/${id}`;
  await ana.del(`${meet}/participants/${(await answer(bo, id, Approved)).id}`);
  const competition = `/competitions/${(await newCompetition(ana, ELIMINATION)).id}`;
  const entry = `${competition}/participants/${(await bo.post(`${competition}/participants`)).body.id}`;
  await ana.put(entry, { is_eligible: false });
  await bo.del(entry);
  expect(remembered()).toEqual([
    'group link revoked',
    'meet link revoked',
    'muted in group',
    'not eligible for competition',
  ]);
  for (const path of [club, meet, competition]) expect((await ana.del(path)).status).toBe(204);
  expect(remembered()).toEqual([]);
});

test('whoever leaves a meet or competition, or is declined, has no role and no access left', async () => {
  const meet = await newMeet(ana, { privacy: MeetPrivacy.Private });
  const path = `/meets/${meet.id}`;
  const { id } = (await ana.post(`${path}/participants`, { ref_id: bo.id })).body;
  await answer(bo, meet.id, Approved);
  await ana.put(`${path}/participants/${id}`, { is_payment_collector: true, is_coach: true });
  expect((await answer(bo, meet.id, Declined)).is_payment_collector).toBe(false);
  expect(await statusOf(bo.get(path))).toBe(200);
  await answer(bo, meet.id, Approved);
  await ana.put(`${path}/participants/${id}`, { status: Declined });
  expect(await statusOf(bo.get(path))).toBe(403);

  const cup = await newCompetition(ana, ELIMINATION, { privacy: CompetitionPrivacy.Private });
  const people = `/competitions/${cup.id}/participants`;
  await ana.post(people, { reference_type: 1, reference_id: bo.id });
  const own = (await bo.post(people, { status: Approved, role: CompetitionParticipantRole.FreeAgent })).body;
  await ana.put(`${people}/${own.id}`, { is_admin: true });
  const declined = (await ana.put(`${people}/${own.id}`, { status: CompetitionParticipantStatus.Declined }))
    .body;
  expect(declined).toMatchObject({ is_admin: false, role: CompetitionParticipantRole.Player });
  expect(await statusOf(bo.get(`/competitions/${cup.id}`))).toBe(403);
});

test('nobody is moved up from the waitlist, planned or notified by somebody who may not reach them', async () => {
  const block = (who: Client, target: Client) =>
    who.post(`/users/${who.id}/relations`, { type: UserRelationsType.Block, target_user_id: target.id });
  const { id } = await newMeet(ana, { num_players: 1 });
  const first = await answer(bo, id, Approved);
  await answer(cy, id, Approved);
  await block(ana, cy);
  await bo.del(`/meets/${id}/participants/${first.id}`);
  const { participants } = (await ana.get(`/meets/${id}`)).body;
  expect(participants).toMatchObject([{ is_host: true }, { reference_id: cy.id, status: Waitlist }]);

  const club = await newClub(bo, [ana, cy]);
  const weekly = {
    id: crypto.randomUUID(),
    context: 'group',
    context_id: club.id,
    start_time: 0,
    publish_lead_time: 8 * 86400,
    participants: [
      { reference_id: bo.id, status: Approved, is_host: true },
      { reference_id: cy.id, status: Approved },
    ],
  };
  await block(cy, bo);
  const { meet_ids } = (await bo.post('/schedules', weekly)).body;
  expect((await bo.get(`/meets/${meet_ids[0]}`)).body.participants).toMatchObject([{ reference_id: bo.id }]);

  const membership = `/groups/${club.id}/users/${ana.id}`;
  await bo.put(membership, { status: GroupUserStatus.Admin });
  const meet = await newMeet(ana, { groups: [{ groupId: club.id }], silent: true });
  await bo.del(membership);
  const before = notices.count({ user_id: bo.id });
  const tag = { id: crypto.randomUUID(), tag: 'Late', visibility: GroupTagVisibility.All };
  expect((await bo.post(`/groups/${club.id}/tags`, tag)).status).toBe(200);
  for (const groupTagIds of [[tag.id], []])
    await ana.put(`/meets/${meet.id}`, { groups: [{ groupId: club.id, groupTagIds }] });
  expect(notices.count({ user_id: bo.id })).toBe(before);
});
