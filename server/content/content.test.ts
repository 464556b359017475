import { randomUUID } from 'node:crypto';
import {
  ContentAttachmentType,
  ContentChannelType,
  ContentPrivacyLevel,
  ContentType,
  GroupUserStatus,
  GroupVisibility,
  NotificationReferenceType,
  UserPermissions,
  UserRelationsType,
} from '../../contract/index.ts';
import { newCompetition } from '../competitions/testing.ts';
import { people } from '../permissionTable.ts';
import { newClub, startServer, type Client } from '../testing.ts';

const TENNIS = 2;
const HO_CHI_MINH_CITY = 1;

let server: Awaited<ReturnType<typeof startServer>>;
let ana: Client;
let bo: Client;
let cy: Client;
let club: { id: number };
let feed: object;

beforeAll(async () => {
  server = await startServer();
  [ana, bo, cy] = ['Ana', 'Bo', 'Cy'].map((name) => server.newPerson(name)) as [Client, Client, Client];
  const about = { name: 'Smash', community_id: HO_CHI_MINH_CITY, sport_id: TENNIS };
  club = (await ana.post('/groups', about)).body;
  feed = { type: ContentChannelType.Group, group_id: club.id };
  await bo.put(`/groups/${club.id}/users/${bo.id}`, { status: GroupUserStatus.Member });
});
afterAll(() => server.close());

const post = (who: Client, about: object = {}) =>
  who.post('/content', { title: 'Hello', source_channel: feed, ...about });
const ids = ({ body }: { body: { content_id: string }[] }) => body.map(({ content_id }) => content_id);
const inFeed = async (who: Client, more = '') =>
  ids(await who.get(`/content/by-channel?type=${ContentChannelType.Group}&group_id=${club.id}${more}`));
const notices = async (who: Client) =>
  (await who.get('/notifications')).body.filter(
    ({ reference_type }: { reference_type: number }) => reference_type === NotificationReferenceType.Content,
  );

test('a post is sanitised, and stored once if retried', async () => {
  const content_id = randomUUID();
  const body =
    '<div>One</div><div onclick="x()">two</div><script>alert(1)</script><a href="javascript:x()">three</a>';
  const first = await post(bo, { content_id, body });
  expect(first.body).toMatchObject({
    content_id,
    created_by: bo.id,
    privacy_level: ContentPrivacyLevel.Public,
    body: '<div>One</div><div>two</div><a>three</a>',
  });
  expect((await post(bo, { content_id, title: 'Again' })).body).toEqual(first.body);
  expect((await post(ana, { content_id })).status).toBe(409);
  expect((await post(bo, { title: ' ', body: '' })).body.error_code).toBe('body_required');
  await bo.del(`/content/${content_id}`);
  expect((await bo.get(`/content/${content_id}`)).status).toBe(404);
  expect((await bo.del(`/content/${content_id}`)).status).toBe(204);
});

test('members post, moderators announce, and muted members only read', async () => {
  expect((await post(cy)).status).toBe(403);
  expect((await post(bo, { type: ContentType.Announcement })).status).toBe(403);
  const about = { type: ContentType.Announcement, title: 'New courts', privacy_level: 4 };
  const news = (await post(ana, about)).body;
  expect(await notices(bo)).toMatchObject([
    {
      title: 'News from Smash',
      body: 'New courts',
      reference_id: news.content_id,
      uri: `/overlays/content-detail/${news.content_id}`,
    },
  ]);
  expect([await notices(ana), await notices(cy)]).toEqual([[], []]);

  const mute = (is_mute: boolean) =>
    ana.put(`/groups/${club.id}/users/${bo.id}`, { status: GroupUserStatus.Member, is_mute });
  const own = (await post(bo, { poll: { options: [{ answer: 'Yes' }] } })).body;
  await mute(true);
  for (const written of [{}, { parent_content_id: news.content_id }])
    expect(await post(bo, written)).toMatchObject({ status: 403, body: { error_code: 'read_only' } });
  expect(await inFeed(bo)).toEqual([own.content_id, news.content_id]);
  const edit = (change: object) => bo.put(`/content/${own.content_id}`, change);
  for (const change of [{ title: 'Buy!' }, { poll: { options: [{ answer: 'Buy!' }] } }])
    expect((await edit(change)).body.error_code).toBe('read_only');
  await bo.del(`/groups/${club.id}/users/${bo.id}`);
  expect((await edit({ title: 'Buy!' })).body.error_code).toBe('read_only');
  expect((await bo.del(`/content/${own.content_id}`)).status).toBe(204);
  await bo.put(`/groups/${club.id}/users/${bo.id}`, { status: GroupUserStatus.Member });
  await mute(false);
  expect((await bo.del(`/content/${news.content_id}`)).status).toBe(403);
  await ana.del(`/content/${news.content_id}`);
  expect(await notices(bo)).toEqual([]);
});

test('a block hides the comments under a post from everybody, except those of an admin', async () => {
  const [admin, author, pest, reader] = people(server, 'Admin', 'Author', 'Pest', 'Reader');
  const { id: group_id } = await newClub(admin, [author, pest, reader]);
  const source_channel = { type: ContentChannelType.Group, group_id };
  const { content_id } = (await post(author, { source_channel })).body;
  for (const writer of [pest, admin])
    await writer.post('/content', { parent_content_id: content_id, body: 'Really?' });
  const writers = async () => {
    const { children, stats } = (await reader.get(`/content/${content_id}`)).body;
    const ids = children.map(({ created_by }: { created_by: number }) => created_by);
    expect(stats).toEqual({ num_children: ids.length, children_user_ids: ids });
    return ids;
  };
  expect(await writers()).toEqual([pest.id, admin.id]);
  for (const { id } of [pest, admin])
    await author.post(`/users/${author.id}/relations`, { type: UserRelationsType.Block, target_user_id: id });
  expect(await writers()).toEqual([admin.id]);
});

test('privacy levels and blocks restrict who reads a post', async () => {
  const [forAll, forMembers, forAdmins] = [
    (await post(ana)).body.content_id,
    (await post(ana, { privacy_level: ContentPrivacyLevel.Subscribers })).body.content_id,
    (await post(bo, { privacy_level: ContentPrivacyLevel.Owners })).body.content_id,
  ];
  const all = [forAll, forMembers, forAdmins].toSorted();
  expect((await inFeed(ana)).toSorted()).toEqual(all);
  expect((await inFeed(bo)).toSorted()).toEqual(all);
  expect(await inFeed(cy)).toEqual([forAll]);
  expect((await cy.get(`/content/${forMembers}`)).status).toBe(403);

  const block = { type: UserRelationsType.Block, target_user_id: ana.id };
  await cy.post(`/users/${cy.id}/relations`, block);
  expect(await inFeed(cy)).toEqual([]);
  await cy.del(`/users/${cy.id}/relations`, block);
  for (const [who, id] of [
    [ana, forAll],
    [ana, forMembers],
    [bo, forAdmins],
  ] as const)
    await who.del(`/content/${id}`);
});

test("a user's feed pages through clubs, sports and app news, and counts new posts", async () => {
  const inTennis = { source_channel: { type: ContentChannelType.Sport, sport_id: TENNIS } };
  const inVietnam = {
    source_channel: { type: ContentChannelType.SportRegion, sport_id: TENNIS, region: 'Vietnam' },
  };
  const made = [await post(bo), await post(cy, inTennis), await post(cy, inVietnam)];
  const all = made.map(({ body }) => body.content_id).toSorted();
  const pages = [await ana.get('/content?limit=2'), await ana.get('/content?limit=2&skip=2')];
  expect(pages.flatMap(ids).toSorted()).toEqual(all);
  expect(ids(await cy.get('/content'))).toHaveLength(2);
  expect((await ana.get(`/users/${ana.id}/badges?min_timestamps=0,0,0,0,0,0`)).body.feed).toBe(3);
  expect((await cy.get(`/users/${cy.id}/badges?min_timestamps=0,0,0,0,0,0`)).body.feed).toBe(0);
  const elsewhere = { type: ContentChannelType.SportRegion, sport_id: TENNIS, region: 'Atlantis' };
  expect((await post(cy, { source_channel: elsewhere })).status).toBe(403);

  const channels = (await bo.get('/content/channels')).body;
  expect(channels).toHaveLength(4);
  const [smash] = channels;
  expect(smash).toMatchObject({ name: 'Smash', group_id: club.id, user_participant: { role: 3 } });
  const again = `/content/channels?channel_ids=${smash.channel_id}&hashes=${smash.hash}`;
  expect((await bo.get(again)).body).toEqual([]);
  await ana.put(`/groups/${club.id}`, { name: 'Smash it' });
  expect((await bo.get(again)).body).toMatchObject([{ name: 'Smash it' }]);
  await ana.put(`/groups/${club.id}`, { visibility: GroupVisibility.Private });
  expect((await cy.get(again)).body).toMatchObject([{ id: smash.channel_id }]);
  await ana.put(`/groups/${club.id}`, { visibility: GroupVisibility.Public });
});

test('comments are stored as typed and notify the thread; each user has one reaction', async () => {
  const picture = { type_id: ContentAttachmentType.Media, reference: randomUUID() };
  const { content_id: id } = (await post(ana, { attachments: [picture] })).body;
  const comment = (who: Client, body: string) => who.post('/content', { parent_content_id: id, body });
  const first = (await comment(bo, '5 < 6 <3')).body;
  expect(first).toMatchObject({ body: '5 < 6 <3', parent_content_id: id });
  expect((await comment(cy, 'Hi')).status).toBe(403);
  await comment(ana, 'Ha');
  const uri = `/overlays/content-detail/${id}/comments`;
  expect([await notices(ana), await notices(bo)]).toMatchObject([[{ uri }], [{ uri }]]);
  const whole = (await cy.get(`/content/${id}`)).body;
  expect(whole.stats).toEqual({ num_children: 2, children_user_ids: [bo.id, ana.id] });
  expect([whole.children.length, whole.attachments]).toEqual([2, [picture]]);
  expect((await bo.post('/content', { parent_content_id: first.content_id, body: 'No' })).status).toBe(400);

  const react = async (who: Client, reaction?: string) =>
    (await who.put(`/content/${id}/reactions`, { reaction })).body.reactions;
  await react(cy, 'heart');
  expect(await react(bo, 'heart')).toEqual({ heart: [cy.id, bo.id] });
  expect(await react(cy, 'sad')).toEqual({ heart: [bo.id], sad: [cy.id] });
  expect(await react(cy)).toEqual({ heart: [bo.id] });

  expect((await bo.put(`/content/${id}`, { title: 'Mine' })).status).toBe(403);
  expect((await ana.put(`/content/${id}`, { title: null, body: 'New' })).body).toMatchObject({
    title: null,
    body: 'New',
    attachments: [picture],
  });

  // The words of a deleted comment leave the notifications too.
  await bo.del(`/content/${first.content_id}`);
  expect([await notices(ana), await notices(bo)]).toMatchObject([[], [{ uri }]]);
});

test('readers of a poll can only cast their own votes and add options', async () => {
  const option = (answer: string, user_ids: number[] = []) => ({ answer, created_by: cy.id, user_ids });
  const poll = { options: [option('Fri, 7pm', [bo.id]), option('Sat')], allow_multiple: false };
  const { content_id: id, poll: asked } = (await post(ana, { poll })).body;
  expect(asked.options[0]).toEqual({ answer: 'Fri, 7pm', created_by: ana.id, user_ids: [] });

  const vote = async (who: Client, answers: object, to_delete: string[] = []) =>
    (await who.put(`/content/${id}/poll`, { answers, to_delete })).body.poll.options.map(
      ({ answer, user_ids }: { answer: string; user_ids: number[] }) => [answer, user_ids],
    );
  await vote(ana, { 'Fri, 7pm': true });
  await vote(bo, { 'Fri, 7pm': true, Sat: false });
  expect(await vote(bo, { 'Fri, 7pm': true, Sat: true })).toEqual([
    ['Fri, 7pm', [ana.id]],
    ['Sat', [bo.id]],
  ]);

  const changed = { options: [option('Sun', [ana.id])], allow_multiple: true };
  const { body } = await bo.put(`/content/${id}`, { poll: changed });
  expect([body.poll.options.length, body.poll.allow_multiple]).toEqual([3, false]);
  expect(body.poll.options[2]).toEqual({ answer: 'Sun', created_by: bo.id, user_ids: [] });
  expect(await vote(bo, {}, ['Sat', 'Sun'])).toHaveLength(2);
  expect(await vote(ana, {}, ['Fri, 7pm'])).toEqual([['Sat', [bo.id]]]);

  await ana.put(`/content/${id}`, { title: 'Hello', poll: { ...poll, allow_new_options: false } });
  expect((await bo.put(`/content/${id}`, { poll: changed })).status).toBe(403);
  expect((await ana.put(`/content/${id}`, { poll: null })).body.poll).toBeNull();
});

test('an option named like an Object.prototype property gets no extra votes', async () => {
  const options = [{ answer: 'toString' }, { answer: 'Sat' }];
  const { content_id } = (await post(ana, { poll: { options } })).body;
  const { body } = await bo.put(`/content/${content_id}/poll`, { answers: { Sat: true } });
  expect(body.poll.options).toMatchObject([{ user_ids: [] }, { user_ids: [bo.id] }]);
});

test('oversized data, actions and attachments are refused', async () => {
  const long = 'x'.repeat(20_000);
  const attachment = { type_id: ContentAttachmentType.Media, reference: long };
  for (const extra of [{ data: { long } }, { actions: [long] }, { attachments: [attachment] }])
    expect((await post(ana, extra)).body).toEqual({ error_code: 'too_long' });
});

test('anyone may comment on app news, but only staff may post it', async () => {
  const staff = server.newPerson('Ed', { permissions: [UserPermissions.ManageContent] });
  const source_channel = { type: ContentChannelType.Zumaro };
  expect((await post(cy, { source_channel })).status).toBe(403);
  const { content_id } = (await post(staff, { source_channel, type: ContentType.Announcement })).body;
  expect((await cy.post('/content', { parent_content_id: content_id, body: 'Nice' })).status).toBe(200);
  expect(ids(await bo.get('/content'))).toContain(content_id);
});

test('in a competition, organisers post announcements, participants post, and others ask questions', async () => {
  const cup = await newCompetition(ana, { draw_format: 1 }, { auto_approve_spectators: true });
  const source_channel = { type: ContentChannelType.Competition, competition_id: cup.id };
  const { Question } = ContentType;
  const { Public, Subscribers } = ContentPrivacyLevel;
  expect((await post(bo, { source_channel })).status).toBe(403);
  expect((await post(bo, { source_channel, type: Question, privacy_level: Subscribers })).status).toBe(403);
  const question = await post(bo, { source_channel, type: Question, privacy_level: Public });
  const path = `/content/${question.body.content_id}`;
  const edit = async (change: object) => (await bo.put(path, change)).status;
  expect([await edit({ title: 'Parking?' }), await edit({ type: ContentType.Generic })]).toEqual([200, 409]);
  await post(ana, { source_channel, title: 'For players', privacy_level: Subscribers });
  await ana.post('/content', { parent_content_id: question.body.content_id, body: 'Behind the hall' });
  expect((await bo.get(path)).body.children).toMatchObject([{ body: 'Behind the hall' }]);
  expect((await notices(bo))[0]).toMatchObject({ body: 'Behind the hall' });
  const forum = `/content/by-channel?type=${ContentChannelType.Competition}&competition_id=${cup.id}`;
  expect((await bo.get(forum)).body).toMatchObject([{ title: 'Parking?' }]);
  const participants = `/competitions/${cup.id}/participants`;
  const own = await bo.post(participants, { reference_type: 1, reference_id: bo.id, role: 3 });
  const forParticipants = await post(bo, { source_channel, privacy_level: Subscribers });
  expect(forParticipants.status).toBe(200);
  const before = (await notices(bo)).length;
  await post(ana, { source_channel, type: ContentType.Announcement });
  expect((await notices(bo)).length).toBe(before + 1);

  await ana.del(`${participants}/${own.body.id}`);
  const asked = { type: Question, privacy_level: Public };
  expect((await bo.put(`/content/${forParticipants.body.content_id}`, asked)).status).toBe(409);
  expect((await post(bo, { source_channel, ...asked })).status).toBe(403);
});

test('staff can delete any post, and deleting a club deletes its posts', async () => {
  const staff = server.newPerson('Di', { permissions: [UserPermissions.ManageContent] });
  const [one, other] = [(await post(bo)).body.content_id, (await post(bo)).body.content_id];
  expect((await staff.del(`/content/${one}`)).status).toBe(204);
  await ana.del(`/groups/${club.id}`);
  expect((await bo.get(`/content/${other}`)).status).toBe(404);
});
