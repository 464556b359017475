/*
 * Tests kudos through the HTTP API, from giving them to leaderboards, awards and rebuilt profiles.
 * Every test gets a fresh server and four people, of whom Ana hosts the meets. Time moves only
 * when a test says so: passTo runs the jobs that are due and sets the clock, which is how meets
 * end and monthly awards fall due.
 */
import {
  MeetParticipantStatus,
  MeetParticipantTag,
  sportsById,
  UserRelationsType,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { jobs } from '../core/jobs.ts';
import { notices } from '../core/live/notify.ts';
import { answer, newMeet } from '../meets/testing.ts';
import { startServer, type Client } from '../testing.ts';

const HO_CHI_MINH_CITY = 1;
const HOUR = 3600;
/**
 * The first two dimensions of sport 2 stand for skills of play, so the tests depend on their order
 * in the catalogue.
 */
const [serve, volley] = sportsById.get(2)!.kudo_dimensions.map(({ id }) => id) as [number, number];
const softSkill = (key: string) => sportsById.get(2)!.kudo_dimensions.find((each) => each.key === key)!.id;
const [effort, hosting] = [softSkill('effort'), softSkill('hosting')];
const ofBadminton = sportsById.get(1)!.kudo_dimensions[0]!.id;

let server: Awaited<ReturnType<typeof startServer>>;
let ana: Client;
let bo: Client;
let cy: Client;
let di: Client;
beforeEach(async () => {
  server = await startServer();
  // In the middle of a month, so that no test runs into the next one by chance.
  clock.set(Date.UTC(2027, 2, 10, 5));
  const people = ['Ana', 'Bo', 'Cy', 'Di'].map((name) => server.newPerson(name));
  [ana, bo, cy, di] = people as [Client, Client, Client, Client];
});
afterEach(() => server.close());

/**
 * Takes seconds, as the records do, whereas clock.set wants milliseconds.
 */
const passTo = (time: number) => {
  jobs.runDue(time);
  clock.set(time * 1000);
};

/** A meet that Ana hosted and the others played in, which ended `hoursAgo`. */
async function playedMeet(players: Client[], hoursAgo = 1) {
  const meet = await newMeet(ana, { num_players: 8, host_status: MeetParticipantStatus.Approved });
  const entries = [];
  // The answers are sent one after another, so entries[0] belongs to players[0]. Later tests pick
  // an entry by that position.
  for (const player of players) entries.push(await answer(player, meet.id, MeetParticipantStatus.Approved));
  // A negative hoursAgo stops before the end: -0.26 is 936 seconds short of it.
  passTo(meet.end_datetime + hoursAgo * HOUR);
  return { id: meet.id, entries };
}

/**
 * Each pair is a receiver and a dimension. Without pairs the request carries an empty list.
 */
const give = (giver: Client, reference_id: number | string, ...kudos: [Client, number][]) =>
  giver.post('/kudos', {
    reference_type: 1,
    reference_id,
    kudos: kudos.map(([{ id }, kudo_dimension_id]) => ({ user_id: id, kudo_dimension_id })),
  });
const mark = async (who: Client, id: number) => {
  const { has_given_kudos, show_give_kudos } = (await who.get(`/meets/${id}`)).body;
  return [has_given_kudos, show_give_kudos];
};

test('a user gives kudos once: a repeat is idempotent, and a different set is refused', async () => {
  const { id } = await playedMeet([bo, cy]);
  expect(await mark(ana, id)).toEqual([false, true]);

  const first = await give(ana, id, [bo, serve], [cy, volley]);
  expect(first.body).toMatchObject([
    { source_id: ana.id, target_user_id: bo.id, kudo_dimension_id: serve, reference_id: id },
    { source_id: ana.id, target_user_id: cy.id, kudo_dimension_id: volley, reference_id: id },
  ]);
  // The same pairs in another order, with the id sent as text, count as the same set. Leaving one
  // out, as in the next request, makes it a different one.
  expect((await give(ana, String(id), [cy, volley], [bo, serve])).body).toHaveLength(2);
  expect((await give(ana, id, [bo, serve])).status).toBe(409);
  expect(await mark(ana, id)).toEqual([true, false]);

  // Two rows in the list show that the repeated request stored nothing more. Di did not play, but
  // can see the meet and therefore its kudos.
  const listed = await di.get(`/kudos/by-reference?reference_type=1&reference_id=${id}`);
  expect(listed.body).toHaveLength(2);
});

// The requests are wrapped in functions because the table is built before beforeEach has assigned
// the clients. Id 1 is the first meet on the fresh server.
test.each([
  ['not for oneself', () => give(ana, 1, [ana, serve]), 400],
  ['not for a non-participant', () => give(ana, 1, [di, serve]), 400],
  ['not for a skill of another sport', () => give(ana, 1, [bo, ofBadminton]), 400],
  ['not by a non-participant', () => give(di, 1, [bo, serve]), 403],
  ['not an empty set', () => give(ana, 1), 400],
])('%s', async (_, tryIt, status) => {
  await playedMeet([bo, cy]);
  expect((await tryIt()).status).toBe(status);
});

test('only hosts are praised for hosting, and who did not play only for soft skills', async () => {
  const { id, entries } = await playedMeet([bo, cy]);
  // Cy stays among the people of the meet but no longer counts as a player, so a serve is refused
  // below while effort is accepted.
  await ana.put(`/meets/${id}/participants/${entries[1]!.id}`, {
    is_referee: true,
    status: MeetParticipantStatus.Spectator,
  });
  expect((await give(ana, id, [bo, hosting])).status).toBe(400);
  expect((await give(ana, id, [cy, serve])).status).toBe(400);
  expect((await give(bo, id, [ana, hosting], [cy, effort])).status).toBe(200);
  // Keeps only the notices that Bo's kudos caused, since the meet itself may have led to others.
  const reasonsFor = ({ id: user_id }: Client) =>
    notices.where({ user_id }).flatMap(({ title, body }) => (title === 'Bo gave you kudos' ? [body] : []));
  expect([reasonsFor(ana), reasonsFor(cy)]).toEqual([
    [expect.stringMatching(/^For hosting /)],
    [expect.stringMatching(/^For your part in /)],
  ]);
});

test('no-shows neither give nor receive kudos, and a block prevents them', async () => {
  const { id, entries } = await playedMeet([bo, cy]);
  await ana.put(`/meets/${id}/participants/${entries[0]!.id}`, { tags: [MeetParticipantTag.NoShow] });
  // Bo is marked as a no-show, so he gets no prompt himself, and Ana's kudos for him are refused
  // as invalid.
  expect([await mark(bo, id), (await give(ana, id, [bo, serve])).status]).toEqual([[false, false], 400]);

  await cy.post(`/users/${cy.id}/relations`, { type: UserRelationsType.Block, target_user_id: ana.id });
  // With Bo absent and Cy blocking her, Ana has nobody left to praise, so her prompt disappears as
  // well.
  expect([await mark(ana, id), (await give(ana, id, [cy, serve])).status]).toEqual([[false, false], 400]);
});

test('kudos are offered for 72 hours, and accepted for an hour longer', async () => {
  // 72.5 hours lie between the two limits: too late for the prompt, still early enough to be
  // accepted. One hour more makes 73.5, which is past both.
  const { id } = await playedMeet([bo, cy], 72.5);
  expect(await mark(ana, id)).toEqual([false, false]);
  expect((await give(ana, id, [bo, serve])).status).toBe(200);
  passTo(clock.now() + HOUR);
  expect((await give(cy, id, [bo, serve])).status).toBe(409);
  // The window is closed on the other side too, as this meet has not come near its end.
  const coming = await newMeet(ana, { host_status: MeetParticipantStatus.Approved });
  expect((await give(ana, coming.id, [bo, serve])).status).toBe(409);
});

test('kudos are accepted from 15 minutes before the end, when the app opens them', async () => {
  // 936 seconds before the end is 36 seconds too early for a window of 900. The minute that passes
  // next leaves 876 seconds, which is inside.
  const { id } = await playedMeet([bo, cy], -0.26);
  expect((await give(ana, id, [bo, serve])).status).toBe(409);
  passTo(clock.now() + 60);
  expect((await give(ana, id, [bo, serve])).status).toBe(200);
});

test("a friend's kudos for many meets of one day score once, and are all shown", async () => {
  const boardOf = async (month = '2027-03') =>
    (await ana.get(`/leaderboards/street-cred?kudo_dimension_id=${serve}&community_id=1&timeframe=${month}`))
      .body.leaderboard.rankings;
  // These meets follow each other within minutes, so that four of them fit into the same day.
  const short = async () => {
    const meet = await newMeet(ana, {
      host_status: MeetParticipantStatus.Approved,
      start_datetime: clock.now() + 60,
      duration: 60,
    });
    await answer(bo, meet.id, MeetParticipantStatus.Approved);
    passTo(meet.end_datetime);
    await give(ana, meet.id, [bo, serve]);
  };
  for (let meet = 0; meet < 4; meet++) await short();
  // One giver on one day scores 1 + 1/2 = 1.5, however many kudos there were. A second day raises
  // it to 2 + 1/2 = 2.5.
  expect(await boardOf()).toEqual([{ user_id: bo.id, score: 1.5, num_kudos: 4, num_users: 1 }]);
  passTo(clock.now() + 24 * HOUR);
  await short();
  expect(await boardOf()).toMatchObject([{ score: 2.5, num_kudos: 5 }]);
  // In Vietnam it is already April.
  passTo(Date.UTC(2027, 2, 31, 18) / 1000);
  await short();
  // The new kudo stands alone here, as the five earlier ones stay on the board of March.
  expect(await boardOf('2027-04')).toMatchObject([{ num_kudos: 1 }]);
});

test("kudos from many people weigh more, and the month's leader gets an award when it ends", async () => {
  // Bo has one giver on two days, which is 2 + 1/2 = 2.5. Cy has two givers on one day each, which
  // is 2 + 2/2 = 3, and so leads with the same number of kudos.
  for (const [giver, target] of [
    [ana, bo],
    [ana, bo],
    [ana, cy],
    [di, cy],
  ] as const) {
    const { id } = await playedMeet([bo, cy, di]);
    await give(giver, id, [target, serve]);
  }
  const board = `community_id=${HO_CHI_MINH_CITY}&timeframe=2027-03`;
  const { leaderboard } = (await ana.get(`/leaderboards/street-cred?kudo_dimension_id=${serve}&${board}`))
    .body;
  expect(leaderboard.rankings).toEqual([
    { user_id: cy.id, score: 3, num_kudos: 2, num_users: 2 },
    { user_id: bo.id, score: 2.5, num_kudos: 2, num_users: 1 },
  ]);
  const summary = (await ana.get(`/leaderboards/summary?sport_id=2&${board}`)).body;
  expect(summary[0].num_ranked).toBe(2);
  expect(summary.map(({ rankings }: { rankings: unknown[] }) => rankings.length).slice(0, 2)).toEqual([2, 0]);
  expect((await ana.get(`/kudos/by-user?user_id=${bo.id}&${board}`)).body).toEqual([
    {
      kudo_dimension_id: serve,
      score: 2.5,
      ranking: 2,
      total_kudos: 2,
      sources: [{ user_id: ana.id, kudos: 2 }],
    },
  ]);

  // This makes Cy the leader in a second dimension, so that the notification below has two
  // strengths to name.
  const { id: last } = await playedMeet([bo, cy]);
  await give(ana, last, [cy, effort]);
  const trophies = async () => (await ana.get(`/players/${cy.id}/achievements`)).body;
  // Months count from 0 in Date.UTC, so this is 1 April at 02:00 UTC, or 9:00 in Ho Chi Minh City.
  // One second earlier there is no trophy yet.
  const morning = Date.UTC(2027, 3, 1, 2) / 1000;
  passTo(morning - 1);
  expect(await trophies()).toEqual([]);
  passTo(morning);
  const [trophy] = (await trophies()).filter((each: { reference_id: number }) => each.reference_id === serve);
  expect(trophy).toMatchObject({ reference_id: serve, reference2_id: '2027-03', awarded_at: morning });
  const [award] = (await ana.get(`/awards/${trophy.award_id}`)).body;
  expect(award.data).toEqual({ num_kudos: 2, num_users: 2, score: 3 });

  const news = notices.where({ user_id: cy.id }).filter(({ title }) => title.startsWith('Most street cred'));
  // Two awards lead to a single notification that names both strengths.
  expect(news.map(({ body }) => body)).toEqual(['March in Ho Chi Minh City was yours for serve and effort.']);

  const path = `/players/${cy.id}/sport-profiles/2/build`;
  const rebuilt = (await ana.post(path)).body;
  // The recount on rebuilding arrives at the same scores as before: 3 for the serve, and 1 + 1/2
  // for effort from one giver on one day.
  expect(rebuilt.skills).toEqual([
    { kudo_dimension_id: serve, street_cred_value: 3, num_awards: 1 },
    { kudo_dimension_id: effort, street_cred_value: 1.5, num_awards: 1 },
  ]);
});
