/** @jest-environment node */
import { randomUUID } from 'node:crypto';
import {
  ChannelAttachmentType,
  ChannelType,
  CompetitionDrawFormatType,
  CompetitionParticipantRole,
  CompetitionPrivacy,
  CompetitionTeamContextType,
  ContentChannelType,
  GroupUserStatus,
  GroupVisibility,
  MeetParticipantStatus,
  MeetParticipantType,
  MeetPrivacy,
  sportsById,
  UserPermissions,
  UserRole,
} from '../contract/index.ts';
import { network } from '../test/network.ts';
import { newCompetition } from './competitions/testing.ts';
import { clock } from './core/clock.ts';
import { users } from './core/data/users.ts';
import { renderWithText } from './media/index.ts';
import { answer, newMeet } from './meets/testing.ts';
import { newClub, startServer, type Client } from './testing.ts';

/**
 * One server serves all the tests of this file, so what a test stores stays for the next ones.
 * Counts such as "one post in the feed" hold only because each test looks through people of its
 * own.
 */
let server: Awaited<ReturnType<typeof startServer>>;
let ana: Client;
let bo: Client;
beforeAll(async () => void (server = await startServer()));
// New people for each test keep changes to a person, such as the email change that ends Ana's
// session, from reaching the next test.
beforeEach(() => void ([ana, bo] = [server.newPerson('Ana'), server.newPerson('Bo')]));
afterAll(() => server.close());

/**
 * Sends the body as it stands and adds no session. That allows broken JSON, exact sizes and chosen
 * headers, and a caller who wants to be signed in has to pass the authorization header.
 */
const raw = async (method: string, path: string, body: string, headers: object = {}) =>
  (
    await network.fetch(`${server.url}/api${path}`, {
      method,
      body,
      headers: { 'content-type': 'application/json', ...headers },
    })
  ).status;
/**
 * Resolves to the path of the new chat rather than its id, so that callers can append "/messages".
 * The creator is not listed among the users, so `chatOf(ana, bo)` is a chat of two.
 */
const chatOf = async (creator: Client, ...others: Client[]): Promise<string> => {
  const people = others.map(({ id }) => ({ user_id: id }));
  return `/channels/${(await creator.post('/channels', { id: randomUUID(), type: ChannelType.None, users: people })).body.id}`;
};
const postIn = (group_id: number) => ({
  body: 'Hello',
  source_channel: { type: ContentChannelType.Group, group_id },
});
const ELIMINATION = { draw_format: CompetitionDrawFormatType.SingleElimination };

test('deeply nested input is refused, and feeds keep working', async () => {
  const post = postIn((await newClub(ana, [bo])).id);
  // Goes through text: `nested(3)` parses "[[[]]]". The test fixes no exact limit, only that 1001
  // levels are too many and 5 are fine.
  const nested = (depth: number) => JSON.parse('['.repeat(depth) + ']'.repeat(depth));
  expect((await ana.post('/content', { ...post, data: nested(1001) })).status).toBe(400);
  expect((await ana.post('/content', { ...post, data: nested(5) })).status).toBe(200);
  // Exactly one post: the refused one was not stored, and the accepted one can be read by another
  // member.
  expect((await bo.get('/content')).body).toHaveLength(1);
});

test('half an emoji is replaced, wherever it is sent, before it reaches others', async () => {
  // The first of the two UTF-16 units of emoji such as 😀. Without its second unit it is not a
  // valid character.
  const half = '\ud83d';
  const post = postIn((await newClub(ana, [bo])).id);
  const attachments = [{ type_id: ChannelAttachmentType.Media, reference: half }];
  const { id } = await newMeet(ana);
  // `JSON.stringify` writes the half as the six plain characters of an escape, so here it comes
  // into being only when the inner JSON is parsed. A check of the request's strings alone would
  // not see it.
  const reserved = { ref_type: MeetParticipantType.Reserved, external_ref: JSON.stringify({ name: half }) };
  // The entries run in order, and the last one reads the post as Bo gets it. The meet's name has
  // 99 letters and an emoji of two units, 101 in all, so a cut after 100 units would itself
  // produce a half.
  const stored = [
    await ana.post('/content', { ...post, attachments, data: { [half]: [half] } }),
    await ana.post(`${await chatOf(ana, bo)}/messages`, { content: half, attachments }),
    await ana.post(`/meets/${id}/participants`, reserved),
    await ana.put(`/meets/${id}`, { name: `${'a'.repeat(99)}🎾` }),
    await bo.get('/content'),
  ];
  // Comparing whole lists makes a failure show which request it was.
  expect(stored.map(({ status }) => status)).toEqual(stored.map(() => 200));
  // JSON.stringify escapes only unpaired surrogates.
  expect(JSON.stringify(stored)).not.toContain('\\ud');
});

test('the session is checked before the body is parsed, and only pictures may be large', async () => {
  // A 401 and not a 400: without a session the server doesn't get as far as noticing the broken
  // JSON.
  expect(await raw('POST', '/meets', '{ not JSON')).toBe(401);
  const signedIn = { authorization: `Bearer ${ana.token}` };
  // The wrapping adds 11 characters, so `sized(600_000)` is a body of 600,011 bytes.
  const sized = (length: number) => JSON.stringify({ data: 'x'.repeat(length) });
  expect(await raw('POST', '/auth/token', sized(600_000))).toBe(413);
  expect(await raw('PUT', `/users/${ana.id}/profile`, sized(2_200_000), signedIn)).toBe(413);
  // The same amount of data that was too large for a profile passes the size check here, and is
  // refused only because it is no picture.
  expect(await ana.put(`/users/${ana.id}/avatar`, { data: 'x'.repeat(2_200_000) })).toMatchObject({
    body: { error_code: 'not_a_picture' },
  });
  expect(await raw('PUT', `/media/${randomUUID()}/bytes`, '{}')).toBe(400);
  // About 12 kB of JSON, far below the sizes refused above. So it is the list itself that is
  // refused, with a 400 and not a 413.
  const community_ids = Array<number>(6000).fill(1);
  expect((await ana.put(`/users/${ana.id}/communities`, { community_ids })).status).toBe(400);
});

// Only the bare request succeeds. Headers that a proxy adds make the route answer as if it did not
// exist, and a request with an `Origin`, here the "null" that browsers send for opaque origins, is
// a 400.
test.each([
  [{}, 200],
  [{ forwarded: 'for=203.0.113.7' }, 404],
  [{ 'x-forwarded-for': '203.0.113.7' }, 404],
  [{ 'x-forwarded-proto': 'https' }, 404],
  [{ origin: 'null' }, 400],
])('the identity stand-in responds to %j with %i', async (headers, status) => {
  const identity = JSON.stringify({ provider: 1, external_id: 'x' });
  expect(await raw('POST', '/dev/identity-token', identity, headers)).toBe(status);
});

test('values of the wrong type are a 400', async () => {
  // Survives JSON, but throws a TypeError when converted to a string, because its `toString` is
  // not a function. Code that converts before it checks the type would therefore fail with
  // something other than a 400.
  const object = { toString: 1 };
  const club = await newClub(ana, [bo]);
  const { id } = await newCompetition(ana, ELIMINATION);
  const poll = { options: [{ answer: 'Yes' }, { answer: 'No' }] };
  const { content_id } = (await ana.post('/content', { ...postIn(club.id), poll })).body;
  const attachments = [{ type_id: ChannelAttachmentType.Media, reference: 'x', data: { url: object } }];
  // `__proto__` is a name that a lookup in a plain object finds without anyone having defined it,
  // and reading a property of the `null` seed would throw. Both have to be caught as bad input.
  const responses = [
    await ana.get(`/groups/${club.id}/users?sortBy=__proto__`),
    await ana.put(`/competitions/${id}/theme`, { sublocation_labels: [object] }),
    await ana.put(`/competitions/${id}/teams/seeds`, [null]),
    await ana.put(`/content/${content_id}/poll`, { to_delete: [object] }),
    await ana.post(`${await chatOf(ana, bo)}/messages`, { attachments }),
    await ana.post('/channels', { id: randomUUID(), type: ChannelType.None, users: [{ user_id: object }] }),
  ];
  expect(responses.map(({ status }) => status)).toEqual(responses.map(() => 400));
});

test('a name has a visible character, and no letter more than eight marks', async () => {
  const rename = (name: string) => ana.put(`/users/${ana.id}/profile`, { name });
  // A zero-width space, a Hangul filler between spaces, a blank Braille pattern, and an accent
  // with no letter to stand on.
  for (const invisible of ['\u200b', ' \u3164 ', '\u2800', '\u0301']) {
    expect((await rename(invisible)).status).toBe(400);
    // Unlike a profile, a meet is still created, but under another name than the one sent.
    expect((await newMeet(ana, { name: invisible })).name).not.toBe(invisible);
  }
  // Of the 99 accents 8 remain. The Vietnamese and Burmese words must come through unchanged,
  // since their letters properly carry marks, and several at once.
  await rename(`A${'\u0301'.repeat(99)}na Nguyê\u0303n လျှို့ဝှက်`);
  expect(users.get(ana.id)!.name).toBe(`A${'\u0301'.repeat(8)}na Nguyê\u0303n လျှို့ဝှက်`);
});

test('line breaks in a name or title push nothing away', async () => {
  // The 90 line breaks become a single space, hence "A B" everywhere below.
  const tall = `A${'\n'.repeat(90)}B`;
  const meet = await newMeet(ana, { name: tall, location: { name: tall, address: tall } });
  expect([meet.name, meet.location]).toMatchObject(['A B', { name: 'A B', address: 'A B' }]);
  // An object here, whereas the emoji test sends the same field as a JSON string. The name is
  // tidied in both forms.
  const spot = { ref_type: MeetParticipantType.Reserved, external_ref: { name: tall } };
  const { body: entry } = await ana.post(`/meets/${meet.id}/participants`, spot);
  const { id } = await newCompetition(ana, ELIMINATION);
  const { body: team } = await bo.post(`/competitions/${id}/teams`, { name: tall });
  const { body: post } = await ana.post('/content', { ...postIn((await newClub(ana)).id), title: tall });
  expect([entry.external_reference.name, team.name, post.title]).toEqual(['A B', 'A B', 'A B']);
});

test.each([
  ['NUL', 'A\0na'],
  ['only a zero-width space', '\u200b'],
  ['99 accents', `A${'\u0301'.repeat(99)}`],
  ['more letters than fit', 'W'.repeat(100)],
])('a name with %s can be rendered in an image', async (_name, text) => {
  const svg = '<svg xmlns="http://www.w3.org/2000/svg" width="400" height="200"/>';
  const jpeg = await renderWithText(svg, [{ text, x: 10, top: 10, size: 46 }]);
  // Every JPEG starts with these two bytes. This shows that rendering finishes with an image, not
  // how the text looks.
  expect([...jpeg.subarray(0, 2)]).toEqual([0xff, 0xd8]);
});

test("the admin of a chat deletes others' messages, but not in a chat of two", async () => {
  // Bo writes and Ana, who created the chat, deletes, so the message is always someone else's.
  const deletion = async (chat: string) => {
    const { message_id } = (await bo.post(`${chat}/messages`, { content: 'Hi' })).body;
    return (await ana.put(`${chat}/messages/${message_id}/deletion`)).status;
  };
  expect(await deletion(await chatOf(ana, bo))).toBe(403);
  expect(await deletion(await chatOf(ana, bo, server.newPerson('Cy')))).toBe(200);
});

describe('an access link stops working for a removed user only, until they are invited again', () => {
  interface Steps {
    link: string;
    /** Returns the path that removes the user. */
    invite(): Promise<string>;
  }
  // Functions, because `server` and `ana` are set only once the tests run, while the keys are
  // needed earlier to name the tests.
  const kinds: Record<string, () => Promise<Steps>> = {
    async meet() {
      const { id, access_token } = await newMeet(ana, { privacy: MeetPrivacy.Private });
      const path = `/meets/${id}/participants`;
      // Each invitation may create an entry with a new id, so the path is built from the response.
      // A club's path holds the user id and stays the same.
      const invite = async () => `${path}/${(await ana.post(path, { ref_id: bo.id })).body.id}`;
      return { link: `/meets/${id}?access_token=${access_token}`, invite };
    },
    async club() {
      const { id, access_token } = await newClub(ana, [], { visibility: GroupVisibility.Private });
      const path = `/groups/${id}/users/${bo.id}`;
      const invite = () => ana.put(path, { status: GroupUserStatus.Invited }).then(() => path);
      return { link: `/groups/${id}?access_token=${access_token}`, invite };
    },
    async competition() {
      const { id, access_token } = await newCompetition(ana, ELIMINATION, {
        privacy: CompetitionPrivacy.Private,
      });
      const path = `/competitions/${id}/participants`;
      const invite = async () => `${path}/${(await ana.post(path, { reference_id: bo.id })).body.id}`;
      return { link: `/competitions/${id}?access_token=${access_token}`, invite };
    },
  };
  test.each(Object.keys(kinds))('%s', async (kind) => {
    const { link, invite } = await kinds[kind]!();
    // Ana removes Bo, which closes the link to him. Cy, who was never invited, can still open it,
    // so the link itself has not changed.
    await ana.del(await invite());
    expect([(await bo.get(link)).status, (await server.newPerson('Cy').get(link)).status]).toEqual([
      403, 200,
    ]);
    // Bo is invited again and this time leaves by himself. The new invitation has lifted the
    // block, and leaving does not bring it back.
    await bo.del(await invite());
    expect((await bo.get(link)).status).toBe(200);
  });
});

test('a staff email change signs the user out and mails the old address; only an Admin may change staff', async () => {
  const staff = server.newPerson('Staff', { permissions: [UserPermissions.ManageUsers] });
  const colleague = server.newPerson('Colleague', { permissions: [UserPermissions.ManageContent] });
  const change = async (by: Client, of: Client) =>
    (await by.put(`/users/${of.id}`, { email: `${randomUUID()}@example.com` })).status;
  // Read before the change, which overwrites it.
  const oldAddress = users.get(ana.id)!.email;
  // The order matters: Ana's request comes after the change and uses her old token.
  expect([await change(staff, ana), (await ana.get(`/users/${ana.id}`)).status]).toEqual([204, 401]);
  expect((await server.anybody.get('/dev/outbox?kind=mail')).body).toMatchObject([{ to: oldAddress }]);
  expect(await change(staff, colleague)).toBe(403);
  expect(await change(server.newPerson('Admin', { role: UserRole.Admin }), colleague)).toBe(204);
});

test('feedback without an account is limited to ten an hour', async () => {
  const send = async (from: Client) => (await from.post('/feedback', { body: 'Hello' })).status;
  for (let count = 0; count < 10; count++) expect(await send(server.anybody)).toBe(204);
  // The eleventh anonymous message is refused, while Ana, who is signed in, is not held to that
  // count.
  expect([await send(server.anybody), await send(ana)]).toEqual([429, 204]);
  // One hour and one second later.
  clock.set(clock.nowMs() + 3_601_000);
  expect(await send(server.anybody)).toBe(204);
});

test('a rollback keeps other documents in the cache', async () => {
  const { id } = await newMeet(ana);
  await answer(bo, id, 1);
  const cached = users.get(ana.id);
  expect((await bo.del(`/meets/${id}`)).status).toBe(403);
  // `toBe` asks for the very same object. A copy loaded again after the refused deletion would be
  // equal, but would fail here.
  expect(users.get(ana.id)).toBe(cached);
});

test('an id chosen by the client never replaces or clears what belongs to others', async () => {
  const meet = await newMeet(ana, { host_status: MeetParticipantStatus.Approved });
  const entry = meet.participants[0]!.id;
  const sides = {
    team_1: {
      context_type: CompetitionTeamContextType.MeetCustom,
      members: [{ meet_participant_id: entry }],
    },
  };
  const { matches } = (
    await ana.put(`/meets/${meet.id}/matches/generate`, { matches: [{ ...sides, scores: [{}] }] })
  ).body;
  const score_id = matches[0].scores[0].id;
  const [stat] = sportsById.get(2)!.stats;
  // Records a statistic under the score of Ana's meet. It is what Bo's requests below must not
  // remove.
  await ana.put('/competitions/stats', {
    context_type: 1,
    context_id: entry,
    score_id,
    sport_stat_id: stat!.id,
    diff: 5,
  });

  const { id } = await newCompetition(
    bo,
    { draw_format: CompetitionDrawFormatType.SingleRoundRobin },
    { auto_approve_spectators: true },
  );
  const match = (await bo.post('/competitions/matches', { competition_id: id })).body.id;
  // Bo offers Ana's score id as the id of a new score in his own match. Were it accepted, the
  // reset that follows could clear her statistic along with his scores.
  expect((await bo.post('/competitions/scores', { match_id: match, id: score_id })).status).toBe(400);
  await bo.put(`/competitions/${id}/matches/${match}/reset`);
  expect((await ana.get(`/competitions/stats/summary?meet_id=${meet.id}`)).body).toHaveLength(1);

  const watch = async (who: Client) =>
    (await who.post(`/competitions/${id}/participants`, { role: CompetitionParticipantRole.Spectator })).body
      .id;
  const rows = `/competitions/${id}/matches/${match}/participants`;
  // Bo uses this id for Ana's referee entry, then Cy sends the same id for himself.
  const row = randomUUID();
  await bo.put(`${rows}/${row}`, { competition_participant_id: await watch(ana), is_referee: true });
  const cy = server.newPerson('Cy');
  const own = { competition_participant_id: await watch(cy) };
  expect((await cy.put(`${rows}/${row}`, own)).status).toBe(200);
  const { participants } = (await bo.get(`/competitions/matches/by-id/${match}`)).body;
  // Two entries: Ana's keeps the id and her role as referee, and Cy's is added beside it instead
  // of replacing it.
  expect(participants).toMatchObject([{ id: row, is_referee: true }, own]);
});
