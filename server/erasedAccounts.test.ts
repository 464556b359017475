/*
 * Takes a deleted account through its 30 days on a running server. `newAna` leaves personal data
 * in many features, `newCup` adds a finished competition, and `held` searches the raw database
 * content for what remains. Time moves only through `pass`, so the order of steps in each test
 * matters. One test lets the period run out and expects the data gone but shared pages intact; the
 * other restores the account on day 29 and expects nothing lost.
 */
import sharp from 'sharp';
import {
  ChannelType,
  CompetitionDrawFormatType,
  CompetitionParticipantType,
  CompetitionStatus,
  CompetitionTeamStatus,
  MeetFeeType,
  MeetParticipantStatus,
  UserPermissions,
  UserStatus,
} from '../contract/index.ts';
import { load, newCompetition } from './competitions/testing.ts';
import { databaseContent } from './core/data/db.ts';
import { users } from './core/data/users.ts';
import { answer, newMeet } from './meets/testing.ts';
import { startServer, type Client } from './testing.ts';

const DAY = 86400;
const EMAIL = 'ana.quill@example.com';
const OLDER_EMAIL = 'before@example.com';
const password = 'let-us-play';

let server: Awaited<ReturnType<typeof startServer>>;
let staff: Client;
let bo: Client;
beforeEach(async () => {
  server = await startServer();
  staff = server.newPerson('Sofia', { permissions: [UserPermissions.ManageUsers] });
  bo = server.newPerson('Bo');
});
afterEach(() => server.close());

/**
 * The days add up within a test: `pass(29)` and then `pass(1)` after a deletion reach day 30.
 */
const pass = (days: number) => server.anybody.put('/dev/clock', { by: days * DAY });
const signIn = (who: object) => server.anybody.post('/auth/token', who);

/** Those of the texts that stand anywhere in the database's file, in any case, also in parts that are no longer in use. */
function held(texts: readonly string[]): string[] {
  // Latin1 gives one character per byte, so binary parts of the file can't upset the decoding. The
  // texts searched for are plain ASCII, which reads the same in latin1 and UTF-8.
  const content = Buffer.from(databaseContent()).toString('latin1').toLowerCase();
  // Keeps the given order and spelling, so a full find equals the input list.
  return texts.filter((text) => content.includes(text.toLowerCase()));
}

/** Signs up, and leaves traces in as many places as a player can. */
async function newAna() {
  const signedUp = await server.anybody.post('/users', { name: 'Ana Quill', email: OLDER_EMAIL, password });
  // Takes over the fields of Bo's client but replaces id and token, so its requests act as Ana.
  const ana = server.clientWith({ ...bo, id: signedUp.body.user_id, token: signedUp.body.auth_token });
  // Asked for once under each address, before and after the change of email, so that traces of the
  // older address are tested as well.
  await server.anybody.post('/users/password-change-request', { email: OLDER_EMAIL });
  await ana.put(`/users/${ana.id}`, { email: EMAIL });
  await server.anybody.post('/users/password-change-request', { email: EMAIL });
  const shade = { width: 40, height: 60, channels: 3, background: 'white' } as const;
  const picture = (await sharp({ create: shade }).png().toBuffer()).toString('base64');
  await ana.put(`/users/${ana.id}/avatar`, { data: picture });
  await ana.put(`/users/${ana.id}/profile`, { bio: 'Left-handed' });
  const { body: method } = await ana.put('/payments/methods', {
    method: 'Bank',
    method_data: { account_number: '0123456789' },
  });

  // The fee gives Ana something to pay, which puts a receipt picture in the database besides her
  // avatar.
  const meet = await newMeet(bo, { fee_type: MeetFeeType.PerPax, fee_amount: 50_000 });
  const entry = await answer(ana, meet.id, MeetParticipantStatus.Approved);
  const { body: payment } = await ana.put('/payments/transactions', {
    context_type: 2,
    context_id: String(meet.id),
    reference_type: 1,
    reference_id: entry.id,
    receipt_file_b64: picture,
  });
  const chat = { id: crypto.randomUUID(), type: ChannelType.None, users: [{ user_id: bo.id }] };
  const channel = (await ana.post('/channels', chat)).body.id as string;
  await ana.post(`/channels/${channel}/messages`, { content: 'See you there' });
  // The mention puts Ana's name inside a message that belongs to Bo and therefore has to outlast
  // her account.
  await bo.post(`/channels/${channel}/messages`, { content: `Well played, @[Ana Quill](${ana.id})` });
  // Not earlier: with its development endpoints, the server also stores what it pushes.
  await ana.put(`/users/${ana.id}/devices`, { device_id: 'her-phone', notification_token: 'her-token' });
  const pictures = [users.get(ana.id)!.image_id!, payment.media[0].id as string];
  const traces = [EMAIL, OLDER_EMAIL, 'quill', '0123456789', method.id, 'Left-handed', ...pictures];
  return { ana, meet, channel, traces };
}

/** A cup in singles, named after its players, in which Ana has won against Bo. */
async function newCup(ana: Client): Promise<string> {
  const { id } = await newCompetition(
    staff,
    { draw_format: CompetitionDrawFormatType.SingleRoundRobin },
    { participant_type: CompetitionParticipantType.SinglePlayer },
  );
  const path = `/competitions/${id}`;
  for (const [who, name] of [
    [ana, 'Ana Quill'],
    [bo, 'Bo'],
  ] as const) {
    const { body } = await who.post(`${path}/teams`, { name, members: [] });
    await staff.put(`${path}/teams/${body.id}`, { status: CompetitionTeamStatus.Confirmed });
  }
  await staff.put(`${path}/status`, { status: CompetitionStatus.Started });
  const { matches, teams } = await load(staff, id);
  const [match] = matches;
  // Ana may be on either side of the match, so the 6 goes to whichever team is hers: as team 2 she
  // wins with 2 to 6.
  const isFirst = teams.find(({ name }) => name === 'Ana Quill')!.id === match!.team1_id;
  const score = isFirst ? { team1_score: 6, team2_score: 2 } : { team1_score: 2, team2_score: 6 };
  await staff.put(`/competitions/scores/${match!.scores[0]!.id}`, score);
  await staff.put(`${path}/matches/${match!.id}/finalization`, { is_finalized: true });
  await staff.put(`${path}/status`, { status: CompetitionStatus.Ended });
  return id;
}

test('an account is erased 30 days after its deletion, and what others share with it still opens', async () => {
  const { ana, meet, channel, traces } = await newAna();
  const cup = await newCup(ana);
  await pass(2);
  expect((await bo.get('/search?q=quill')).body).toHaveLength(1);
  // Shows that the search can find every trace, so the empty result after erasure means something.
  expect(held(traces)).toEqual(traces);
  // Leaves out the teams, because erasure changes their names while results and scores must stay
  // equal.
  const results = async () => {
    const { results: found, matches } = await load(bo, cup);
    return { found, scores: matches.map(({ scores }) => scores) };
  };
  const before = await results();
  await ana.del(`/users/${ana.id}`);
  await pass(29);
  // The status tells the stages apart: 410 while the deleted account can still be restored, 400
  // once it is erased.
  expect((await signIn({ email: EMAIL, password })).status).toBe(410);
  await pass(1);
  expect((await signIn({ email: EMAIL, password })).status).toBe(400);
  expect((await bo.get('/search?q=quill')).body).toEqual([]);
  expect(held([...traces, 'her-phone'])).toEqual([]);

  // The substitute name follows the viewer's locale, so Bo and Vy read different names for the
  // same player.
  const nameFor = async (viewer: Client) =>
    (await viewer.get(`/players/userIds?user_ids=${ana.id}`)).body.players[0].name;
  const vy = server.newPerson('Vy', { locale: 'vi' });
  expect([await nameFor(bo), await nameFor(vy)]).toEqual(['Former player', 'Người chơi cũ']);
  expect(await results()).toEqual(before);
  expect((await load(bo, cup)).teams.map(({ name }) => name)).toEqual(['Former player', 'Bo']);
  // Ana's own message keeps its text and her user id. In Bo's message only the name within the
  // mention changes.
  expect((await bo.get(`/channels/${channel}/messages`)).body).toMatchObject({
    messages: expect.arrayContaining([
      expect.objectContaining({ content: 'See you there', user_id: ana.id }),
      expect.objectContaining({ content: `Well played, @[Former player](${ana.id})`, user_id: bo.id }),
    ]),
  });
  // Comparing the path along with the status makes a failure show which page broke.
  for (const path of [
    `/meets/${meet.id}`,
    `/channels/${channel}`,
    `/players/${ana.id}/achievements`,
    `/statistics/h2h-match-history/${bo.id}/${ana.id}`,
  ])
    expect([path, (await bo.get(path)).status]).toEqual([path, 200]);

  // Erasure is final for the old account, yet its email address is free for a new sign-up.
  const restored = await staff.put(`/users/${ana.id}/status`, { status: UserStatus.Active });
  expect(restored).toMatchObject({ status: 409, body: { error_code: 'account_erased' } });
  const again = await server.anybody.post('/users', { name: 'Ana Quill', email: EMAIL, password });
  expect(again.status).toBe(200);
});

test('an account that staff restore within 30 days keeps everything', async () => {
  const { ana, traces } = await newAna();
  await ana.del(`/users/${ana.id}`);
  await pass(29);
  await staff.put(`/users/${ana.id}/status`, { status: UserStatus.Active });
  // Day 31 after the deletion: an erasure still pending despite the restoration would have
  // happened by now.
  await pass(2);
  expect(held(traces)).toEqual(traces);
  expect((await signIn({ email: EMAIL, password })).status).toBe(200);
});
