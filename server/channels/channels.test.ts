/*
 * Tests chats through HTTP requests against one server that all tests share. Each test gets three
 * new people, so chats left by earlier tests stay out of their inboxes, while the outbox and the
 * clock are common to all. Most tests open a chat with a helper, act as one person and then
 * compare what the others can read. Message lists are compared newest first. A few tests write to
 * the user data directly or replace the source of competition members, where no request would do.
 */
import { randomUUID } from 'node:crypto';
import {
  ChannelAttachmentType,
  ChannelType,
  ChannelUserRole,
  GroupUserStatus,
  MeetParticipantStatus,
  MOST_CHAT_MEMBERS,
  UserPermissions,
  UserRelationsType,
  UserRole,
  type ChannelMessageRecord,
  type ChannelRecord,
  type ChannelUserRecord,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { outbox } from '../core/live/outbox.ts';
import { answer, newMeet } from '../meets/testing.ts';
import { users } from '../core/data/users.ts';
import { pictureOf } from '../permissionTable.ts';
import { newClub, startServer, type Client } from '../testing.ts';
import { competitionChat, followCompetition, forgetCompetition } from './index.ts';

const { Admin, Regular, Subscriber } = ChannelUserRole;

let server: Awaited<ReturnType<typeof startServer>>;
let ana: Client;
let ben: Client;
let cam: Client;
// One server serves the whole file, so whatever a test stores is still there for the next ones.
beforeAll(async () => {
  server = await startServer();
});
afterAll(() => server.close());
// Some tests pause the clock or move it. Without the reset, later tests would run on that time.
afterEach(() => clock.reset());
beforeEach(() => {
  [ana, ben, cam] = [server.newPerson('Ana'), server.newPerson('Bến'), server.newPerson('Cam')];
});

/**
 * Each call makes a new message_id, so sending two results is never a retry. The fields in more
 * are spread last and can therefore replace created_at or add attachments and last_seen.
 */
const text = (content: string, more: object = {}) => ({
  message_id: randomUUID(),
  type_id: 1,
  content,
  created_at: clock.nowMs(),
  ...more,
});
/**
 * Leaves exactly one text message, 'Hello' by the founder, which later counts and lists rely on.
 * The id comes from the answer and not from the request, because the server may return a chat that
 * these two people already have.
 */
async function chat(founder: Client, ...others: Client[]): Promise<string> {
  const users = others.map(({ id: user_id }) => ({ user_id }));
  const { body } = await founder.post('/channels', { id: randomUUID(), type: 1, users });
  await founder.post(`/channels/${body.id}/messages`, text('Hello'));
  return body.id;
}
/**
 * The lookup answers with a list. An empty one gives undefined, which the tests read as "this
 * person cannot see such a chat".
 */
const channelOf = async (person: Client, type: ChannelType, id: number): Promise<ChannelRecord | undefined> =>
  (await person.get(`/channels/by-reference?type=${type}&ids=${id}&messages_limit=50`)).body[0];
/**
 * Reduces messages to comparable strings. A text gives its content, and a message without content
 * gives its direction and user ids: dir 1 with user 7 becomes "1,7" for someone who came in, and
 * dir -1 becomes "-1,7" for someone who left. An empty text stays an empty string, since ??
 * replaces only null and undefined.
 */
const told = (channel?: ChannelRecord) =>
  channel!.messages!.map(({ content, gating }) => content ?? [gating!.dir, ...gating!.user_ids].join());

// The rows run in order on the same chat, and each permitted request really changes it. That is
// why the row in which cam leaves and the one that deletes the chat stand last.
test('a chat is restricted to its members, and some actions to its admins', async () => {
  const id = await chat(ana, ben, cam);
  const { message_id } = (await ana.get(`/channels/${id}/messages`)).body.messages[0];
  const path = `/channels/${id}`;
  const message = `${path}/messages/${message_id}`;
  const stranger = server.newPerson('Dan');
  // As a Subscriber cam can still read and react but not write, which lets cam be the permitted
  // caller in the reading rows and the refused one for posting.
  await ana.post(`${path}/users/${cam.id}`, { role: Subscriber });
  /** Each row: a refused caller, a permitted caller, and the request. */
  const calls: [Client, Client, 'get' | 'post' | 'put' | 'del', string, object?][] = [
    [stranger, cam, 'get', path],
    [stranger, cam, 'get', `${path}/users`],
    [stranger, cam, 'get', `${path}/messages`],
    [stranger, cam, 'get', message],
    [stranger, cam, 'get', `${path}/mention-suggestions`],
    [stranger, cam, 'put', `${message}/reactions`, { reaction: 'heart' }],
    [cam, ben, 'post', `${path}/messages`, text('Hi')],
    [ana, cam, 'put', `${path}/users/${cam.id}/seen`, { last_seen: 5 }],
    [ana, cam, 'put', `${path}/users/${cam.id}/archival`, { is_archived: false }],
    [ana, cam, 'put', `${path}/users/${cam.id}/notifications`, { notifications: 0 }],
    [ben, ana, 'put', path, { name: 'Us' }],
    [ben, ana, 'post', `${path}/users/${cam.id}`, { role: Regular }],
    [ben, ana, 'put', `${message}/deletion`],
    [ben, ana, 'del', `${message}/deletion`],
    [ben, cam, 'del', `${path}/users/${cam.id}`],
    [ben, ana, 'del', path],
  ];
  // The refused caller goes first, while the row's target is still untouched. Method and address
  // are part of the comparison so that a failure shows which row it was. In three rows the refused
  // caller is the admin: even ana cannot change cam's own seen, archival and notification state.
  for (const [refused, allowed, method, address, body] of calls) {
    expect([method, address, (await refused[method](address, body)).status]).toEqual([method, address, 403]);
    expect((await allowed[method](address, body)).status).toBeLessThan(300);
  }
  // The last row has deleted the chat, so its founder now gets 404 and not 403.
  expect((await ana.get(path)).status).toBe(404);
});

test('only members themselves learn whether they have muted or archived a chat', async () => {
  const path = `/channels/${await chat(ana, ben)}`;
  await ben.put(`${path}/users/${ben.id}/archival`, { is_archived: true });
  await ben.put(`${path}/users/${ben.id}/notifications`, { notifications: 0 });
  // Ben's entry in the member list, as the given person receives it.
  const bensFor = async (who: Client) =>
    (await who.get(`${path}/users`)).body.users.find(({ user_id }: ChannelUserRecord) => user_id === ben.id);
  expect(await bensFor(ben)).toMatchObject({ is_archived: true, notifications: 0 });
  // Ana gets false and 1 although true and 0 are stored. The values shown to others are neutral
  // ones, not an error or a missing field.
  expect(await bensFor(ana)).toMatchObject({ is_archived: false, notifications: 1 });
});

test('a retried request creates no duplicate, and ids of other users are refused', async () => {
  const id = randomUUID();
  const wish = { id, type: 1, users: [{ user_id: ben.id }] };
  await ana.post('/channels', wish);
  expect((await ana.post('/channels', wish)).body.id).toBe(id);
  // Ben asks with a new id and with ana as the other person. The two already share a chat, so he
  // gets that one and his id is not used.
  expect(
    (await ben.post('/channels', { ...wish, id: randomUUID(), users: [{ user_id: ana.id }] })).body.id,
  ).toBe(id);
  // The id belongs to a chat without cam, so this is a conflict and not a retry.
  expect((await cam.post('/channels', wish)).status).toBe(409);

  const hello = text('Hello');
  await ana.post(`/channels/${id}/messages`, hello);
  // The message_id decides what a retry is, not the content: the answer is the message as first
  // stored, and 'Other' is dropped.
  expect((await ana.post(`/channels/${id}/messages`, { ...hello, content: 'Other' })).body.content).toBe(
    'Hello',
  );
  // The same message_id from another author must not return or overwrite ana's message.
  expect((await ben.post(`/channels/${id}/messages`, hello)).status).toBe(409);
  expect((await ana.get(`/channels/${id}/messages`)).body.messages).toHaveLength(1);
});

// With number % 3 the nine messages claim just three times: 0, 3 and 6 say now, 1, 4 and 7 a
// minute later, 2, 5 and 8 two minutes later. Pages of two would split such groups, so a cursor
// made of a time works only if the server gives the messages distinct times that are not in the
// future.
test('pagination returns every message once, even with equal or future timestamps', async () => {
  const id = await chat(ana, ben);
  const now = clock.nowMs();
  for (let number = 0; number < 9; number++)
    await ana.post(
      `/channels/${id}/messages`,
      text(String(number), { created_at: now + 60_000 * (number % 3) }),
    );
  const found: ChannelMessageRecord[] = [];
  // Messages carry milliseconds while the query takes seconds, hence the division. The last
  // message of a page is its oldest and becomes the next cursor. The loop ends on the first empty
  // page.
  for (let before = clock.now() + 1; ; before = found.at(-1)!.created_at / 1000) {
    const { messages } = (await ben.get(`/channels/${id}/messages?limit=2&max_timestamp=${before}`)).body;
    if (!messages.length) break;
    found.push(...messages);
  }
  // Nine numbers and 'Hello' make ten. The size of the set shows that none is lost, and the length
  // that none comes twice.
  expect(new Set(found.map(({ content }) => content)).size).toBe(10);
  expect(found).toHaveLength(10);
});

test('a new message unarchives a chat, counts as new, and comes first in the inbox', async () => {
  const [one, two] = [await chat(ana, ben), await chat(cam, ben)];
  // The ids in ben's inbox in the order of the answer, since the order is part of what is tested.
  const ids = async (query = '') =>
    (await ben.get(`/channels?${query}`)).body.map((each: ChannelRecord) => each.id);
  await ben.put(`/channels/${one}/users/${ben.id}/archival`, { is_archived: true });
  expect([await ids(), await ids('archived=1')]).toEqual([[two], [one]]);
  await ana.post(`/channels/${one}/messages`, text('Still there?'));
  // The new message puts the first chat back on top. Both chats are of type 1, so asking for types
  // 2 and 3 finds nothing, and skipping one leaves the second chat.
  expect([await ids(), await ids('types=2,3'), await ids('skip=1')]).toEqual([[one, two], [], [two]]);
  // Ana wrote the latest message herself, and her own message does not make the chat unread for
  // her.
  expect((await ana.get('/channels/unread')).body).toEqual({ channel_ids: [] });
  // The chat badge is governed by the second of the six timestamps, given in seconds.
  const badge = async (since: number) =>
    (await ben.get(`/users/${ben.id}/badges?min_timestamps=0,${since},0,0,0,0`)).body.chat;
  // Ben has received three messages in two chats, and the badge says 2: it counts chats, not
  // messages. With a start in the future nothing counts as new.
  expect([await badge(clock.now() - 60), await badge(clock.now() + 60)]).toEqual([2, 0]);
  await ben.post('/channels/mark_read');
  expect([await ids('unread=1'), (await ben.get('/channels/unread')).body]).toEqual([
    [],
    { channel_ids: [] },
  ]);
});

test('a message that arrives late goes to the end, and leaves unread what its author has not read', async () => {
  const id = await chat(ana, ben);
  const path = `/channels/${id}`;
  // Gives two things: whether the person has seen the chat up to its latest highlight, and the
  // text of the newest message.
  const seen = async (who: Client) => {
    const { last_highlight_at, messages, user } = (await who.get(path)).body;
    return [user.last_seen >= last_highlight_at, told({ messages } as ChannelRecord)[0]];
  };
  // Both messages claim this same past moment, as if a phone had held them back. They must still
  // be placed by arrival, each after the one before.
  const written = clock.nowMs() - 1;
  const send = (content: string, more: object = {}) =>
    ben.post(`${path}/messages`, text(content, { created_at: written, ...more }));
  await send('Running late');
  // Ben has written without reporting anything as seen, so ana's 'Hello' must stay unread for him
  // even though his own message is newer.
  expect(await seen(ben)).toEqual([false, 'Running late']);

  // The phone has shown the chat, but its report was lost.
  await send('Court 5?', { last_seen: (await ben.get(path)).body.last_highlight_at });
  // The last_seen sent along covered everything before this message, so his own message does not
  // make the chat unread again.
  expect(await seen(ben)).toEqual([true, 'Court 5?']);
  // Ben's report concerns ben alone. Ana has not opened the chat and still has something to read.
  expect(await seen(ana)).toEqual([false, 'Court 5?']);
});

// The four people differ in one respect each: ana writes, ben reads Vietnamese, cam has turned
// notifications off and dan has blocked ana. The list of pushes shows which of these keeps a
// message away from whom.
test("pushes respect notification settings and use the recipient's language", async () => {
  const dan = server.newPerson('Dan');
  const people = [ana, ben, cam, dan];
  for (const { id, put } of people)
    await put(`/users/${id}/devices`, { device_id: `d${id}`, notification_token: `t${id}` });
  await ben.put(`/users/${ben.id}/locale`, { locale: 'vi-VN' });
  const id = await chat(ana, ben, cam, dan);
  await ana.put(`/channels/${id}`, { name: 'Tuesday' });
  await cam.put(`/channels/${id}/users/${cam.id}/notifications`, { notifications: 0 });
  await dan.post(`/users/${dan.id}/relations`, { type: UserRelationsType.Block, target_user_id: ana.id });
  // Taken after the setup, so that pushes for 'Hello' and those of earlier tests do not enter the
  // comparison.
  const before = outbox.count();
  const sticker = { type_id: ChannelAttachmentType.Sticker, reference: 'victory' };
  await ana.post(`/channels/${id}/messages`, text('', { attachments: [sticker] }));
  await ben.post(`/channels/${id}/messages`, text(`@[Ana](${ana.id}) yes`));
  await ana.post(`/channels/${id}/messages`, text('We play in hall B'));
  const sent = outbox.where({}, { offset: before }).map(({ to, title, body }) => [to, title, body]);
  expect(sent).toEqual([
    [ben.id, 'Tuesday', 'Ana: Một nhãn dán'],
    [ana.id, 'Tuesday', 'Bến: @Ana yes'],
    [dan.id, 'Tuesday', 'Bến: @Ana yes'],
    [ben.id, 'Tuesday', 'Ana: We play in hall B'],
  ]);

  // Next week's meet of a class can be open under the same name.
  const meet = await newMeet(ana, { name: 'Class' });
  await answer(ben, meet.id, MeetParticipantStatus.Approved);
  const { id: classId } = (await channelOf(ana, ChannelType.Meet, meet.id))!;
  await ana.post(`/channels/${classId}/messages`, text('No class, I am ill'));
  // The pattern takes a Vietnamese weekday, T with a digit or CN for Sunday, and then two numbers
  // with a slash. The date in the title thus follows ben's locale as well.
  expect(outbox.where({}).at(-1)!.title).toMatch(/^Class, (T\d|CN), \d+\/\d+$/);
});

test("a meet's chat tracks its participants and posts its changes", async () => {
  const meet = await newMeet(ana, { name: 'Doubles' });
  await answer(ben, meet.id, MeetParticipantStatus.Approved);
  await answer(cam, meet.id, MeetParticipantStatus.Approved);
  const entry = await answer(cam, meet.id, MeetParticipantStatus.Declined);
  expect(entry.status).toBe(MeetParticipantStatus.Declined);
  const start_datetime = meet.start_datetime + 3600;
  await ana.put(`/meets/${meet.id}`, { start_datetime });
  const channel = await channelOf(ben, ChannelType.Meet, meet.id);
  // Newest first, so read from the end: the meet is created, ben comes in, cam comes in, cam
  // leaves, the time changes.
  const lines = ['meet.updated_time', `-1,${cam.id}`, `1,${cam.id}`, `1,${ben.id}`, 'meet.created'];
  expect([channel!.name, ...told(channel)]).toEqual(['Doubles', ...lines]);
  // The notice about the new time is written in the name of the person who made the change and
  // carries the new value as data.
  expect(channel!.messages![0]).toMatchObject({ user_id: ana.id, data: { start_datetime } });
  // Having declined, cam loses the chat itself and not just the later messages.
  expect(await channelOf(cam, ChannelType.Meet, meet.id)).toBeUndefined();

  // A member removed by a host stays out until they are added again.
  await ana.del(`/channels/${channel!.id}/users/${ben.id}`);
  // Editing the meet brings its chat up to date. Ben's approved entry must not put him back into
  // the chat on that occasion.
  await ana.put(`/meets/${meet.id}`, { name: 'Triples' });
  expect(await channelOf(ben, ChannelType.Meet, meet.id)).toBeUndefined();
  await ana.post(`/channels/${channel!.id}/users/${ben.id}`, { role: Regular });
  // Besides ben's return this shows that the new name had reached the chat while he was out.
  expect((await channelOf(ben, ChannelType.Meet, meet.id))!.name).toBe('Triples');

  await ana.del(`/meets/${meet.id}`);
  expect((await ana.get(`/channels/${channel!.id}`)).status).toBe(404);
});

test("whoever asks for a spot reads a meet's chat from then on, and all of it once they are in", async () => {
  // What ben may read depends on whether a message is older than his request. With the clock
  // paused, time moves on just where the test says so.
  clock.pause();
  const meet = await newMeet(ana, { auto_approval: false });
  const { id } = (await channelOf(ana, ChannelType.Meet, meet.id))!;
  const picture = pictureOf(ana);
  const attachments = [{ type_id: ChannelAttachmentType.Media, reference: picture }];
  await ana.post(`/channels/${id}/messages`, text('The door code is 4711', { attachments }));
  // Puts a clear distance between the message with the door code and ben's request.
  await server.anybody.put('/dev/clock', { by: 60 });
  const entry = await answer(ben, meet.id, MeetParticipantStatus.Approved);
  // Ben asks for Approved, but without automatic approval the entry becomes Requested. He is now
  // in the chat without being in the meet.
  expect(entry.status).toBe(MeetParticipantStatus.Requested);
  await ana.post(`/channels/${id}/messages`, text('Hi Ben'));
  // The lines of the chat followed by the number of media of the meet, because a picture sent in
  // the chat also appears there and must be held back in the same way.
  const read = async (who: Client) => {
    const { messages } = (await who.get(`/channels/${id}/messages`)).body;
    const { media } = (await who.get(`/meets/${meet.id}`)).body;
    return [...told({ messages } as ChannelRecord), media.length];
  };
  // The door code and its picture came before the request, so ben sees neither: two lines and 0
  // media.
  expect(await read(ben)).toEqual(['Hi Ben', `1,${ben.id}`, 0]);
  expect((await cam.get(`/meets/${meet.id}/media`)).body.media).toEqual([]);
  await ana.put(`/meets/${meet.id}/participants/${entry.id}`, { status: MeetParticipantStatus.Approved });
  const everything = ['Hi Ben', `1,${ben.id}`, 'The door code is 4711', 'meet.created', 1];
  // Approval opens the earlier part as well, and ben then reads exactly what ana does. It adds no
  // second line about him coming in.
  expect([await read(ben), await read(ana)]).toEqual([everything, everything]);
});

test("a club's chat tracks its members, its chat setting and its muted members", async () => {
  const about = { name: 'Smash', type: 1, community_id: 1, sport_id: 2, visibility: 1 };
  const club = (await ana.post('/groups', about)).body.id;
  await ben.put(`/groups/${club}/users/${ben.id}`, { status: GroupUserStatus.Member });
  const { id } = (await channelOf(ben, ChannelType.Group, club))!;
  const roles = async () =>
    (await ana.get(`/channels/${id}/users`)).body.users.map((user: { role: number }) => user.role);
  // The founder of the club is Admin in its chat, and an ordinary member is Regular.
  expect(await roles()).toEqual([Admin, Regular]);
  await ana.put(`/groups/${club}/users/${ben.id}`, { status: GroupUserStatus.Member, is_mute: true });
  // Muting in the club turns ben's role in the chat into Subscriber, the role that mayWrite turns
  // down. He stays a member and is refused just for writing.
  expect(await roles()).toEqual([Admin, Subscriber]);
  expect((await ben.post(`/channels/${id}/messages`, text('But …'))).status).toBe(403);

  await ana.put(`/groups/${club}`, { enable_chat: false });
  // With the setting off, the chat is gone even for the club's admin, and it leaves ben's inbox.
  expect([(await ana.get(`/channels/${id}`)).status, (await ben.get('/channels')).body]).toEqual([404, []]);
  await cam.put(`/groups/${club}/users/${cam.id}`, { status: GroupUserStatus.Member });
  await ana.put(`/groups/${club}`, { enable_chat: true });
  // Cam joined the club while the chat was off. The same id shows that the old chat is opened
  // again and not replaced, and that cam has been added to it.
  expect((await channelOf(cam, ChannelType.Group, club))!.id).toBe(id);
});

test('a support chat is created on first request, and staff can reply in it', async () => {
  const staff = server.newPerson('Sofia', { permissions: [UserPermissions.ManageProductFeedback] });
  const { CustomerActiveFeedback, CustomerFeedback } = ChannelType;
  // The reference is the id of the person who needs support. Asking for ana's chat as ben yields
  // nothing, and only ana's own request opens it.
  expect(await channelOf(ben, CustomerFeedback, ana.id)).toBeUndefined();
  const { id } = (await channelOf(ana, CustomerFeedback, ana.id))!;
  await ana.post(`/channels/${id}/messages`, text('It is slow'));
  // Staff find the chat under the active type and not under the type that ana uses, yet both lead
  // to the same id.
  expect(await channelOf(staff, CustomerFeedback, ana.id)).toBeUndefined();
  expect((await channelOf(staff, CustomerActiveFeedback, ana.id))!.id).toBe(id);
  await ana.put(`/users/${ana.id}/devices`, { device_id: 'phone', notification_token: 'support' });
  await staff.post(`/channels/${id}/messages`, text('We look into it'));
  const pushed = outbox.where({ kind: 'push' }).at(-1);
  // The title is the name of the person who replies.
  expect([pushed?.to, pushed?.title, pushed?.body]).toEqual([ana.id, 'Sofia', 'We look into it']);
  // The reply has not moved the chat away from ana: she still finds it under the type she started
  // with.
  expect((await channelOf(ana, CustomerFeedback, ana.id))!.id).toBe(id);
  const inbox = async () => (await staff.get('/channels')).body.length;
  const before = await inbox();
  // The permission is taken away directly in the data. The inbox must lose the chat on the next
  // request, although sofia has already written in it.
  users.patch(staff.id, { permissions: [] });
  expect([before, await inbox(), await channelOf(staff, CustomerFeedback, ana.id)]).toEqual([
    1,
    0,
    undefined,
  ]);
});

test('the permission opens support chats that began before it was given', async () => {
  const { GroupBDSupport } = ChannelType;
  const { id } = await newClub(ana);
  // Ana opens the chat before the other three people exist, so none of them can have been added
  // when it was created.
  const support = (await channelOf(ana, GroupBDSupport, id))!;
  const inboxOf = async (person: Client) =>
    (await person.get('/channels')).body.map((chat: { id: string }) => chat.id);
  const [rep, other, admin] = [server.newPerson('Rep'), server.newPerson('Other'), server.newPerson('Admin')];
  users.patch(rep.id, { permissions: [UserPermissions.BDRep] });
  users.patch(admin.id, { role: UserRole.Admin });
  expect(await inboxOf(rep)).toEqual([support.id]);
  // An admin may see further support chats from other tests, so this asks just whether the chat is
  // among them.
  expect(await inboxOf(admin)).toContain(support.id);
  // Without the permission and without a role in the club, both the inbox and the direct lookup
  // come back empty.
  expect([await inboxOf(other), await channelOf(other, GroupBDSupport, id)]).toEqual([[], undefined]);
});

test("a club's admin can read its support chat again after being put back, and no longer as a member", async () => {
  const { id } = await newClub(ana, [ben]);
  await ana.put(`/groups/${id}/users/${ben.id}`, { status: GroupUserStatus.Admin });
  const support = () => channelOf(ben, ChannelType.GroupBDSupport, id);
  // Needs the chat's id, so it is built while ben can still find the chat.
  const member = `/channels/${(await support())!.id}/users/${ben.id}`;
  await ana.del(member);
  expect(await support()).toBeUndefined();
  // Adds ben without naming a role. Being removed by hand must not shut him out for good while he
  // is still an admin of the club.
  await ana.post(member);
  expect(await support()).toBeDefined();
  await ana.put(`/groups/${id}/users/${ben.id}`, { status: GroupUserStatus.Member });
  // Access hangs on the role in the club. Ben was put back by hand a moment ago, but as a plain
  // member he loses the chat.
  expect(await support()).toBeUndefined();
});

test('competitions determine the members of their chats', async () => {
  const id = randomUUID();
  let people = [ana, ben];
  // Stands in for the competitions, which supply the name and the people of a chat. The function
  // reads the variable people whenever it is called, so assigning a new list changes its next
  // answer. For another id or type it returns null, which means that there is no such chat.
  competitionChat.implement((wanted) =>
    wanted.id === id && wanted.type === ChannelType.CompetitionGeneral
      ? { name: 'Open', people: people.map(({ id: user_id }) => ({ user_id })) }
      : null,
  );
  const path = `/channels/by-competition/${id}`;
  const general = await ana.get(`${path}/general`);
  expect(general.body).toMatchObject({
    name: 'Open',
    type: ChannelType.CompetitionGeneral,
    reference_id: id,
  });
  const statuses = () =>
    Promise.all([ben, cam].map(async (who) => (await who.get(`${path}/general`)).status));
  // Cam gets 403 because the chat exists without cam. The team chat gets 404 because the function
  // returned null for it.
  expect([await statuses(), (await ana.get(`${path}/teams/5`)).status]).toEqual([[200, 403], 404]);
  // Opening the competition created the chat for everybody in it.
  const inbox = async () => (await ben.get('/channels')).body.map((each: ChannelRecord) => each.id);
  // Ben is a member by now, but a chat in which nobody has written is kept out of his inbox until
  // the first message.
  expect(await inbox()).toEqual([]);
  await ana.post(`/channels/${general.body.id}/messages`, text('Who brings balls?'));
  expect(await inbox()).toEqual([general.body.id]);
  people = [ana, cam];
  // Has the chat take over the changed list: ben is out and cam is in, so the two statuses swap.
  followCompetition(id);
  expect(await statuses()).toEqual([403, 200]);
  forgetCompetition(id);
  // Once the competition is forgotten, its chat is closed even for someone who was still on the
  // list.
  expect((await ana.get(`/channels/${general.body.id}`)).status).toBe(404);
});

test("a group of which two are left is not the two's private chat", async () => {
  // Looks for the private chat of two people. Undefined means that they have none.
  const between = async (one: Client, other: Client) =>
    (await one.get(`/channels/by-participants?channel_type=1&user_ids=${other.id},${one.id}`)).body.id;
  const group = await chat(ana, ben, cam);
  await cam.del(`/channels/${group}/users/${cam.id}`);
  // Ana and ben are now the only ones in the group, but it began with three and must not pass for
  // their private chat.
  expect(await between(ana, ben)).toBeUndefined();
  const own = await chat(ben, ana);
  // Makes the group the more recently used of the two, so that a lookup by latest activity would
  // find the wrong one.
  await ana.post(`/channels/${group}/messages`, text('Tuesday?'));
  expect([own === group, await between(ana, ben)]).toEqual([false, own]);

  await ben.put(`/channels/${own}`, { name: 'Doubles' });
  // With a name of its own, the chat is no longer taken for the private one.
  expect(await between(ana, ben)).toBeUndefined();
});

test('a group of the largest size is found by its members', async () => {
  // The limit counts the people added and not the founder. If it were 3, the chat would have four
  // members and the lookup would carry four ids.
  const others = Array.from({ length: MOST_CHAT_MEMBERS }, () => server.newPerson('Dan'));
  const id = await chat(ana, ...others);
  const people = [ana, ...others].map((person) => person.id);
  expect(await ana.get(`/channels/by-participants?user_ids=${people.join()}`)).toMatchObject({
    status: 200,
    body: { id },
  });
});

test('people who join a chat of players read what was written since', async () => {
  // The order of messages within a few milliseconds depends on the time between them.
  clock.pause();
  const id = await chat(ana, ben);
  const path = `/channels/${id}`;
  const { message_id: secret } = (await ana.get(`${path}/messages`)).body.messages[0];
  // Collects the ways in which cam could come across an old message: the preview, the messages
  // delivered with the chat, the separate page and the direct request by id. All of them have to
  // respect the time of joining.
  const read = async () => {
    const { last_message, messages } = (await cam.get(path)).body;
    // The cursor lies a little after the paused clock so that the newest messages are not cut off.
    const page = (await cam.get(`${path}/messages?max_timestamp=${clock.now() + 9}`)).body.messages;
    const one = (await cam.get(`${path}/messages/${secret}`)).status;
    return [
      last_message?.content,
      told({ messages } as ChannelRecord),
      told({ messages: page } as ChannelRecord),
      one,
    ];
  };
  await ana.post(`${path}/users/${cam.id}`);
  // Cam sees the line about joining and nothing before it. That line does not serve as a preview,
  // and the older message is answered with 404, as if it did not exist.
  expect(await read()).toEqual([undefined, [`1,${cam.id}`], [`1,${cam.id}`], 404]);
  expect((await cam.get('/channels')).body).toHaveLength(1);
  // A device whose clock is behind.
  await ben.post(`${path}/messages`, text('Welcome', { created_at: clock.nowMs() - 600_000 }));
  // The message claims to be ten minutes old, which is before cam joined. It is readable all the
  // same, because the time of arrival counts.
  expect(await read()).toEqual(['Welcome', ['Welcome', `1,${cam.id}`], ['Welcome', `1,${cam.id}`], 404]);
  expect(told((await ben.get(path)).body)).toEqual(['Welcome', `1,${cam.id}`, 'Hello']);

  await ana.del(`${path}/users/${cam.id}`);
  await ana.post(`${path}/messages`, text('Between us'));
  await ana.post(`${path}/users/${cam.id}`);
  // Coming back starts afresh. 'Between us' is hidden, and so is 'Welcome', which cam had been
  // able to read before.
  expect(await read()).toEqual([undefined, [`1,${cam.id}`], [`1,${cam.id}`], 404]);
});

test('whoever leaves a chat of two leaves it to the other, and gets the next message', async () => {
  const id = await chat(ana, ben);
  const path = `/channels/${id}`;
  const inbox = async (query = '') => (await ben.get(`/channels?${query}`)).body.length;
  await ben.del(`${path}/users/${ben.id}`);
  // For ben the chat is neither in the inbox nor in the archive. Ana still has 'Hello' and gets no
  // line saying that he left.
  expect([await inbox(), await inbox('archived=1'), told((await ana.get(path)).body)]).toEqual([
    0,
    0,
    ['Hello'],
  ]);
  await ana.post(`${path}/messages`, text('Are you coming?'));
  // The message brings ben back and counts as unread. He reads from there on, so 'Hello' stays
  // hidden from him.
  expect([await inbox('unread=1'), told((await ben.get(path)).body)]).toEqual([1, ['Are you coming?']]);
});

test('nobody stays in a group that they have left, and the last one keeps it', async () => {
  const group = await chat(ana, ben, cam);
  const leave = (who: Client) => who.del(`/channels/${group}/users/${who.id}`);
  // One after the other, so that ben leaves when just two are left. The group must not then behave
  // like a chat of two.
  for (const who of [cam, ben]) expect((await leave(who)).status).toBe(204);
  expect((await ana.post(`/channels/${group}/messages`, text('Anybody?'))).status).toBe(200);
  // Unlike in a private chat, the new message does not bring ben back.
  expect((await ben.get('/channels')).body).toEqual([]);
  expect(told((await ana.get(`/channels/${group}`)).body)).toContain('Hello');
  await leave(ana);
  // With the last member gone the chat is closed, so ana gets 404 and not the 403 of an outsider.
  expect((await ana.get(`/channels/${group}`)).status).toBe(404);
});

test('a blocked user cannot reach the other through their chat', async () => {
  const id = await chat(ana, ben);
  const path = `/channels/${id}`;
  const { message_id } = (await ana.get(`${path}/messages`)).body.messages[0];
  // A function, because each round needs new requests; a finished promise would only repeat its
  // old status. Adding cam is one of the ways since a block does not affect larger chats, and a
  // third person would otherwise get round it.
  const ways = () => [
    ana.post(`${path}/messages`, text('Hey')),
    ana.put(`${path}/messages/${message_id}/reactions`, { reaction: 'sad' }),
    ana.put(path, { name: 'Hey' }),
    ana.post(`${path}/users/${cam.id}`),
  ];
  const block = { type: UserRelationsType.Block, target_user_id: ana.id };
  await ben.post(`/users/${ben.id}/relations`, block);
  // Ana founded the chat and is its admin, but the block made by ben outweighs that.
  for (const way of ways()) expect((await way).status).toBe(403);
  await ben.del(`/users/${ben.id}/relations`, block);
  // The same four requests succeed once the block is lifted, so it was the block that stopped
  // them.
  for (const way of ways()) expect((await way).status).toBeLessThan(300);
});

test('a GIF attachment cannot point to an arbitrary host', async () => {
  const id = await chat(ana, ben);
  const send = async (url: string) => {
    const gif = { type_id: ChannelAttachmentType.ExternalGif, reference: 'giphy_1', data: { url } };
    return (await ana.post(`/channels/${id}/messages`, text('', { attachments: [gif] }))).status;
  };
  expect(await send('https://media3.giphy.com/media/1/200w.gif')).toBe(200);
  // These hosts each defeat a careless comparison: an unrelated one, one that merely ends in the
  // permitted name, one that begins with it, and one where the permitted name stands before an @
  // and is therefore user info, not the host.
  for (const host of ['eve.example', 'notgiphy.com', 'giphy.com.eve.example', 'giphy.com@eve.example'])
    expect(await send(`https://${host}/1.gif`)).toBe(400);
  // A path on the server itself is accepted within the folder for GIFs.
  expect(await send('/gifs/goal.gif')).toBe(200);
  // The first path climbs out of that folder, the second is relative to the protocol and so names
  // another host, and the third has the right folder on a foreign host.
  for (const url of [
    '/gifs/../users',
    '//eve.example/gifs/goal.gif',
    'https://eve.example/api/gifs/goal.gif',
  ])
    expect(await send(url)).toBe(400);
});
