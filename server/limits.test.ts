/*
 * Tests the limits on what users can create and on how much a response may hold. Requests go
 * through the HTTP API of a fresh server, with Ana and Bo as its people. Where reaching a limit by
 * requests would take too many, or where they would be refused, the tests write to the stores or
 * counters directly. Many tests fill something exactly to its limit, and then expect one more to
 * be refused with a certain error code.
 */
import { randomUUID } from 'node:crypto';
import {
  ChannelAttachmentType,
  ChannelType,
  CompetitionDrawFormatType,
  CompetitionMatchStatus,
  CompetitionPrivacy,
  CompetitionStatus,
  CompetitionTeamContextType,
  CompetitionTeamStatus,
  ContentChannelType,
  MAX_LENGTH,
  MeetParticipantStatus,
  MeetParticipantType,
  MeetPrivacy,
  MOST_AWARDS,
  MOST_TEAM_INVITATIONS,
  MOST_NAMED_PLAYERS,
  MOST_PAYMENTS,
  MOST_PICTURES,
  MOST_ROWS,
  MOST_SETS,
  PaymentTransactionContextType,
  ScheduleFrequencyType,
  type MeetMatchConfigRecord,
} from '../contract/index.ts';
import { network } from '../test/network.ts';
import { competitions } from './competitions/stored.ts';
import { newCompetition } from './competitions/testing.ts';
import { clock } from './core/clock.ts';
import { links } from './core/data/links.ts';
import { users } from './core/data/users.ts';
import { countBytes, countCreation, MOST_CREATED } from './core/http/dailyLimits.ts';
import { matches as matchesInMeets } from './meets/matches/stored.ts';
import { meets } from './meets/stored.ts';
import { answer, newMeet } from './meets/testing.ts';
import { clubs } from './groups/index.ts';
import { pictureOf } from './permissionTable.ts';
import { newClub, startServer, wholeList, type Client } from './testing.ts';

const { Approved, Invited } = MeetParticipantStatus;
const KNOCKOUT = { draw_format: CompetitionDrawFormatType.SingleElimination };
const HOUR = 3600;
const DAY = 24 * HOUR;

let server: Awaited<ReturnType<typeof startServer>>;
let ana: Client;
let bo: Client;
beforeEach(async () => {
  server = await startServer();
  [ana, bo] = ['Ana', 'Bo'].map((name) => server.newPerson(name)) as [Client, Client];
});
afterEach(() => server.close());

/**
 * Calls make anew for each index, so the entries are separate objects and random ids differ.
 */
const times = <T>(count: number, make: (index: number) => T): T[] =>
  Array.from({ length: count }, (_, i) => make(i));
/**
 * Reduces a response to its status and error code, so that one comparison covers both.
 */
const refusal = ({ status, body }: { status: number; body: any }) => [status, body.error_code];

test('a meet or competition names each club once', async () => {
  const club = await newClub(ana);
  const groups = times(2, () => ({ groupId: club.id, groupTagIds: [] }));
  // The helper throws when the server refuses, and the message contains the status.
  await expect(newMeet(ana, { groups })).rejects.toThrow('400');
  const references = times(2, () => ({ reference_id: club.id, sub_reference: '' }));
  await expect(newCompetition(ana, {}, { references })).rejects.toThrow('400');
});

test('a match of a crowd names a few players, the viewer among them, and counts everybody', async () => {
  const spots = times(40, (i) => ({
    reference_type: MeetParticipantType.Reserved,
    external_reference: { name: `Spot ${i}` },
    status: Approved,
  }));
  // The meet ends up with 42 entries: forty spots, Ana as the host, and Bo. One side of the match
  // gets everybody but Ana, which makes 41 players.
  const meet = await newMeet(ana, { num_players: 100, participants: spots, host_status: Approved });
  await answer(bo, meet.id, Approved);
  const { participants } = (await ana.get(`/meets/${meet.id}`)).body;
  const idsOf = (wanted: (entry: any) => boolean) =>
    participants.filter(wanted).map(({ id }: { id: number }) => ({ meet_participant_id: id }));
  const side = (members: object[]) => ({ context_type: CompetitionTeamContextType.MeetCustom, members });
  const set = { team1_score: 6, team2_score: 1 };
  const match = {
    status: CompetitionMatchStatus.Completed,
    team_1: side(idsOf((entry) => entry.reference_id !== ana.id)),
    team_2: side(idsOf((entry) => entry.reference_id === ana.id)),
  };
  const save = (scores: object[]) =>
    ana.put(`/meets/${meet.id}/matches/generate`, { matches: [{ ...match, scores }] });
  // One set too many is refused, while exactly MOST_SETS are accepted next. Adding a score to the
  // full match through the other route is refused as well.
  expect(refusal(await save(times(MOST_SETS + 1, () => set)))).toEqual([409, 'too_many_sets']);
  const { matches } = (await save(times(MOST_SETS, () => set))).body;
  const more = await ana.post('/competitions/scores', { match_id: matches[0].id, ...set });
  expect(refusal(more)).toEqual([409, 'too_many_sets']);

  const [summary] = (await ana.get(`/statistics/match-history?user_id=${bo.id}`)).body;
  expect(summary.team1.players).toHaveLength(MOST_NAMED_PLAYERS);
  // Bo joined after the forty spots, so finding him first shows that the viewer is moved to the
  // front when the names are cut.
  expect(summary.team1.players[0].user_id).toBe(bo.id);
  expect(summary.scores[0].team1_players).toEqual(summary.team1.players);
  // Doubles the stored sets past what a request may save. The arguments are spread before push
  // changes the array, so it ends after one doubling. The history must still shorten such a match
  // when it is read.
  matchesInMeets.edit(matches[0].id, (older) => void older.scores.push(...older.scores));
  const [older] = (await ana.get(`/statistics/match-history?user_id=${bo.id}`)).body;
  expect(older.scores).toHaveLength(MOST_SETS);
  // The score sheet is fetched without a client, so there is no viewer to put first, and the names
  // that fill the limit are those of the spots.
  const sheet = await (
    await network.fetch(`${server.url}/api/export/score-sheets?m=${meet.reference_code}`)
  ).text();
  expect(sheet.match(/Spot \d+/g)).toHaveLength(MOST_NAMED_PLAYERS);
});

test('a captain reserves and invites for the places of the team', async () => {
  const competition = await newCompetition(ana, KNOCKOUT, { participant_max_size: 2 });
  const { body: team } = await bo.post(`/competitions/${competition.id}/teams`, { name: 'Bo and friends' });
  const reserve = () =>
    bo.post(`/competitions/${competition.id}/participants`, { reference_type: MeetParticipantType.Reserved });
  // The request that puts the first spot into the team is lost.
  const [lost, spot] = [(await reserve()).body.id, (await reserve()).body.id];
  // The second request returns the spot that is not yet in a team, so a lost request leaves no
  // unused spot behind.
  expect(spot).toBe(lost);
  const members = [{ competition_participant_id: spot, status: Approved }];
  await bo.post(`/competitions/${competition.id}/teams/${team.id}/members`, { members });
  // Bo and the reserved spot now fill both places of the team, so there is no room for another
  // reservation.
  expect(refusal(await reserve())).toEqual([409, 'team_full']);

  const people = times(MOST_TEAM_INVITATIONS + 1, (i) => ({
    player_id: server.newPerson(`Friend ${i}`).id,
    status: Invited,
  }));
  const invite = (members: object[]) =>
    bo.post(`/competitions/${competition.id}/teams/${team.id}/members`, { members });
  expect(refusal(await invite(people))).toEqual([409, 'too_many_invitations']);
  // Without the first person the list is exactly as long as allowed. It passes although the team
  // is full, so invitations are not bound by the free places. It also shows that the refused
  // request before it used up none of them.
  expect((await invite(people.slice(1))).status).toBe(200);
});

test('withdrawing and entering again leaves no teams behind', async () => {
  const { id } = await newCompetition(ana, KNOCKOUT);
  const enter = async () => (await bo.post(`/competitions/${id}/teams`, { name: 'Bo and friends' })).body.id;
  let team = await enter();
  // Every round adds a reserved spot, withdraws the team and enters a new one, which could leave
  // three old teams behind.
  for (let i = 0; i < 3; i++) {
    await bo.post(`/competitions/${id}/participants`, { reference_type: MeetParticipantType.Reserved });
    await bo.put(`/competitions/${id}/teams/${team}`, { status: CompetitionTeamStatus.Withdrawn });
    team = await enter();
  }
  const { teams } = (await ana.get(`/competitions/${id}`)).body;
  // An array has to match in length too, so this proves that the last team is the only one.
  expect(teams).toMatchObject([{ id: team }]);
});

test('a user creates only so many things a day, of which a series of meets is one', async () => {
  const club = await newClub(ana);
  await newMeet(ana, { repeat_interval: ScheduleFrequencyType.Weekly, repeat_count: 52 });
  // The club and the series of 52 meets count as two, so the loop starts at 3 and stops one short
  // of the limit. With a limit of 10 it adds 7, which makes 9, and the post after it is the tenth.
  for (let i = 3; i < MOST_CREATED; i++) countCreation(ana.id);
  const source_channel = { type: ContentChannelType.Sport, sport_id: 2 };
  const post = { body: 'Hello', source_channel };
  const { content_id } = (await ana.post('/content', post)).body;
  await expect(newClub(ana)).rejects.toThrow('too_many_created');
  await expect(newCompetition(ana, KNOCKOUT)).rejects.toThrow('too_many_created');
  await expect(newMeet(ana)).rejects.toThrow('too_many_created');
  const schedule = { context: 'group', context_id: club.id, frequency_unit: 2, start_time: 18 * HOUR };
  // The other ways to create something share the same count: a schedule, a post, a comment and a
  // channel.
  const refused = [
    await ana.post('/schedules', { id: randomUUID(), ...schedule }),
    await ana.post('/content', post),
    await ana.post('/content', { parent_content_id: content_id, body: 'Hello' }),
    await ana.post('/channels', { id: randomUUID(), type: ChannelType.None, users: [{ user_id: bo.id }] }),
  ];
  expect(refused.map(refusal)).toEqual(refused.map(() => [409, 'too_many_created']));
  // The count belongs to one user, so Bo can still create a club.
  await newClub(bo);
  // 25 hours later a new day has begun for the count, and Ana can create again.
  clock.set(clock.nowMs() + 25 * HOUR * 1000);
  await newClub(ana);
});

test('comments are short', async () => {
  const source_channel = { type: ContentChannelType.Sport, sport_id: 2 };
  const { content_id } = (await ana.post('/content', { body: 'Hello', source_channel })).body;
  const comment = (about: object) => ana.post('/content', { parent_content_id: content_id, ...about });
  // A single character above the limit is enough for a refusal.
  expect(refusal(await comment({ body: 'x'.repeat(MAX_LENGTH.text + 1) }))).toEqual([400, 'too_long']);
  // Here the comment itself is accepted, but its oversized data is not kept.
  expect((await comment({ body: 'Hi', data: { text: 'x'.repeat(9000) } })).body.data).toBeNull();
});

test('neither private competitions nor large or abandoned ones push another out of the list', async () => {
  const { id } = await newCompetition(ana, KNOCKOUT);
  const stored = competitions.get(id)!;
  // Adds a copy straight to the store, under a new id, so neither the daily limit nor the checks
  // of a request apply.
  const copy = (about: object) => competitions.add({ ...stored, ...about, id: undefined }).id;
  // These start one second before the visible competition and would fill the whole list if they
  // were removed only after it had been cut to MOST_ROWS.
  for (let i = 0; i < MOST_ROWS; i++)
    copy({ privacy: CompetitionPrivacy.Private, start_datetime: stored.start_datetime - 1 });
  // These ended 31 days ago but are still marked as started, like competitions that nobody ever
  // closed.
  const over = { start_datetime: clock.now() - 40 * DAY, end_datetime: clock.now() - 31 * DAY };
  for (let i = 0; i < MOST_ROWS; i++) copy({ ...over, status: CompetitionStatus.Started });
  const town = '/competitions?community_id=1';
  expect((await bo.get(town)).body).toMatchObject([{ id }]);
  // Each copy carries three million characters of notes, which the list must leave out.
  const notes = 'x'.repeat(3_000_000);
  const large = times(2, () => copy({ notes, start_datetime: stored.start_datetime - 1 }));
  expect(JSON.stringify((await bo.get(town)).body)).not.toContain('xxx');
  // The whole list, read part by part, does contain the large ones. They start earlier and so come
  // first, and as both start at the same time they are expected in the order of their ids.
  expect((await wholeList(bo, town)).map((each) => each.id)).toEqual([...large.toSorted(), id]);
  // Asking for a single competition still returns its notes in full.
  expect((await bo.get(`/competitions/${large[0]}`)).body.notes).toBe(notes);
  for (let i = 0; i < MOST_ROWS; i++) copy({});
  // The three beyond MOST_ROWS are the first competition and the two large ones.
  expect((await wholeList(bo, town)).length).toBe(MOST_ROWS + 3);
});

test('an album has only so many pictures, and made-up ones push none out of it', async () => {
  const { id } = await newMeet(ana);
  await answer(bo, id, Approved);
  const chat = (await bo.get(`/channels/by-reference?type=${ChannelType.Meet}&ids=${id}`)).body[0].id;
  const send = (references: string[]) => {
    const attachments = references.map((reference) => ({ type_id: ChannelAttachmentType.Media, reference }));
    return bo.post(`/channels/${chat}/messages`, { attachments });
  };
  await send([pictureOf(bo)]);
  // Sends as many made-up references as an album has places, twenty in each message. Only the one
  // real picture may appear in the album.
  for (let i = 0; i < MOST_PICTURES / 20; i++) await send(times(20, () => randomUUID()));
  expect((await ana.get(`/meets/${id}/media`)).body.media).toHaveLength(1);

  const club = await newClub(ana, [bo]);
  // One picture below the limit, written directly to the meet and the club. Bo's first picture
  // then takes the last place, and his second is refused.
  const pictures = times(MOST_PICTURES - 1, () => pictureOf(ana));
  meets.patch(id, { media: pictures.map((picture) => ({ id: picture, added_by: ana.id })) });
  clubs.patch(club.id, { media: pictures.map((picture) => ({ id: picture, is_cover: false })) });
  for (const album of [`/meets/${id}/media`, `/groups/${club.id}/media`]) {
    const add = () => bo.post(album, { media_id: pictureOf(bo) });
    expect((await add()).status).toBe(200);
    expect(refusal(await add())).toEqual([409, 'too_many_pictures']);
  }
});

test('a poll has only so many options', async () => {
  const source_channel = { type: ContentChannelType.Sport, sport_id: 2 };
  const options = times(30, (i) => ({ answer: `Day ${i}` }));
  const { content_id } = (await ana.post('/content', { source_channel, poll: { options } })).body;
  const add = (who: Client, count: number) =>
    who.put(`/content/${content_id}`, {
      poll: { options: times(count, (i) => ({ answer: `${who.id} ${i}` })) },
    });
  // Thirty options and Bo's twenty make fifty, which is accepted. The answers contain the person's
  // id and an index, so the next request repeats those twenty and adds one, and that is too many.
  expect((await add(bo, 20)).status).toBe(200);
  expect(refusal(await add(bo, 21))).toEqual([409, 'too_many_options']);
});

test('awards are few and short, as everybody who lists competitions downloads them', async () => {
  const { id } = await newCompetition(ana, KNOCKOUT);
  const add = (name = 'Best smash') => ana.post('/awards', { competition_id: id, name });
  // An overlong name is shortened and not refused. It already counts as the first award, which is
  // why the loop starts at 1.
  expect((await add('x'.repeat(1000))).body.name).toHaveLength(MAX_LENGTH.awardName);
  for (let i = 1; i < MOST_AWARDS; i++) await add();
  expect(refusal(await add())).toEqual([409, 'too_many_awards']);
});

test('nobody makes the meets of a host heavy with payments', async () => {
  const { id } = await newMeet(ana);
  const entry = await answer(bo, id, Approved);
  const about = { context_type: PaymentTransactionContextType.Meet, context_id: id, reference_id: entry.id };
  const pay = (external_id: string) => bo.put('/payments/transactions', { ...about, external_id });
  // A refused payment takes up no place, as the full number of payments is accepted after it.
  expect(refusal(await pay('x'.repeat(1000)))).toEqual([400, 'too_long']);
  // Payments with the same text are counted separately, so repeating "Cash" reaches the limit.
  for (let i = 0; i < MOST_PAYMENTS; i++) expect((await pay('Cash')).status).toBe(200);
  expect(refusal(await pay('Cash'))).toEqual([409, 'too_many']);
});

test('a long list is sent in parts, which start with what the user takes part in', async () => {
  const club = await newClub(ana, [bo]);
  const start_datetime = clock.now() + 30 * HOUR;
  const groups = [{ groupId: club.id, groupTagIds: [] }];
  const schedule = { groups, privacy: MeetPrivacy.Private, silent: true };
  for (let i = 0; i < MOST_ROWS; i++) await newMeet(ana, schedule);
  const related = '/meets?scope=SUMMARY&filter=related';
  // Exactly MOST_ROWS meets fit into one part, so no further part is announced yet.
  expect((await bo.get(related)).next).toBeUndefined();
  const upcoming = await ana.get(`/groups/${club.id}/activities?min_start_datetime=${clock.now()}`);
  expect(upcoming.body).toHaveLength(MOST_ROWS);
  const own = await newMeet(ana, { start_datetime });
  // Bo has answered only this meet, so it has to lead the list even though the others were created
  // before it.
  await answer(bo, own.id, Approved);
  const { body, next } = await bo.get(related);
  // With one meet more than fits, next holds the number of meets already sent, as a text, from
  // which the list goes on.
  expect([body.meets.length, body.meets[0].id, next]).toEqual([MOST_ROWS, own.id, `${MOST_ROWS}`]);
  expect(await wholeList(bo, related)).toHaveLength(MOST_ROWS + 1);
});

test('a few crowded meets never make a response long, and none is left out', async () => {
  const participants = times(999, () => ({ reference_type: MeetParticipantType.Reserved, status: Approved }));
  const crowds = [];
  // Twelve meets of 999 reserved spots each, to which Bo's own small meet adds a thirteenth.
  for (let i = 0; i < 12; i++) crowds.push(await newMeet(ana, { num_players: 1000, participants }));
  const ids = [...crowds, await newMeet(bo)].map(({ id }) => id);
  for (const path of ['/meets?community_ids=1', `/meets/by-ids?ids=${ids.join()}`]) {
    // A part stops at ten of these meets, well before the thirteen that exist. Reading on must
    // then bring the remaining ones in the same order, without gaps or repeats.
    expect((await bo.get(path)).body.meets).toHaveLength(10);
    expect((await wholeList(bo, path)).map(({ id }) => id)).toEqual(ids);
  }
  // The summary fits all thirteen meets because it names only 50 participants of each, while its
  // counts still cover all 999 confirmed ones.
  const { meets } = (await bo.get('/meets?community_ids=1&scope=SUMMARY')).body;
  expect(meets).toHaveLength(13);
  expect([meets[0].participants.length, meets[0].counts.confirmed]).toEqual([50, 999]);
  // A meet that is asked for alone comes with everybody: the 999 spots and the entry of the host,
  // who is not among the confirmed.
  expect((await bo.get(`/meets/${crowds.at(-1)!.id}`)).body.participants).toHaveLength(1000);
});

test('meets with large settings never make a list long', async () => {
  const { id } = await newMeet(ana);
  // Ids of 16 digits make the settings heavy: 5000 of them, with commas, take about 85 kB. A
  // hundred such meets would need about 8.5 MB, more than the 5 MB allowed below.
  const match_config = { participantIds: times(5000, (i) => 1e15 + i) } as MeetMatchConfigRecord;
  for (let i = 0; i < 100; i++) meets.add({ ...meets.get(id)!, id: undefined, match_config });
  const listed = (await bo.get('/meets?community_ids=1')).body.meets;
  expect(listed[0].id).toBe(id);
  expect(JSON.stringify(listed).length).toBeLessThan(5_000_000);
});

test('meets with large albums never make a list long', async () => {
  const { id } = await newMeet(ana);
  const media = times(MOST_PICTURES, () => ({ id: pictureOf(ana), added_by: ana.id }));
  const copies = 40;
  // Together with the first meet there are 41, so a list of fewer than 40 shows that it was cut
  // because of its size.
  for (let i = 0; i < copies; i++) meets.add({ ...meets.get(id)!, id: undefined, media });
  const listed = (await bo.get('/meets?community_ids=1')).body.meets;
  expect(listed[0].id).toBe(id);
  expect(listed.length).toBeLessThan(copies);
});

test('nobody fills the disk, with requests or with devices', async () => {
  const path = `/users/${ana.id}/devices`;
  const long = {
    device_id: 'x'.repeat(1000),
    device_type: 'y'.repeat(1000),
    notification_token: 'z'.repeat(5000),
  };
  // Each overlong text is sent on its own, beside otherwise short values, so every one of the
  // three limits has to work by itself. Where the key is device_id, the long value replaces
  // "phone".
  for (const [key, text] of Object.entries(long))
    expect((await ana.put(path, { device_id: 'phone', [key]: text })).status).toBe(400);
  for (let count = 0; count < 30; count++) await ana.put(path, { device_id: `phone ${count}` });
  const ids = users.get(ana.id)!.devices.map(({ device_id }) => device_id);
  // Of thirty devices the newest twenty remain, "phone 10" to "phone 29". The link from a dropped
  // device to its user must be gone too.
  expect([ids.length, ids.at(-1), links.people('device', 'phone 0')]).toEqual([20, 'phone 29', []]);

  // Counts nearly a whole day's bytes for Ana at once. The long text no longer fits into what is
  // left, but the short one does, so the refusal depends on the size of the request.
  countBytes(ana.id, 999_990_000);
  const rename = async (bio: string) => (await ana.put(`/users/${ana.id}/profile`, { bio })).status;
  expect([await rename('x'.repeat(20_000)), await rename('Hi')]).toEqual([409, 204]);
  // A day later the same long text is accepted, as the bytes are counted by day.
  clock.set(clock.nowMs() + 86_400_000);
  expect(await rename('x'.repeat(20_000))).toBe(204);
});
