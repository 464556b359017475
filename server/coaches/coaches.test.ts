/*
 * Drives the coach endpoints through a test server that is started once, with Ana as the owner of
 * a profile and Bo as the onlooker. The tests share that one profile: the first creates and
 * activates it, the last deletes it, so they must run in order. Whatever a test changes about the
 * owner's town, sports or relations it puts back, because the next one expects to find the profile
 * again.
 */
import { randomUUID } from 'node:crypto';
import { CoachStatus, UserRelationsType } from '../../contract/index.ts';
import { users } from '../core/data/users.ts';
import { media } from '../media/index.ts';
import { startServer, type Client } from '../testing.ts';

const TENNIS = 2;

let server: Awaited<ReturnType<typeof startServer>>;
let ana: Client;
let bo: Client;
let coach: { id: number };
beforeAll(async () => {
  server = await startServer();
  [ana, bo] = [server.newPerson('Ana'), server.newPerson('Bo')];
});
afterAll(() => server.close());

const found = async (who: Client, more = '') =>
  (await who.get(`/coaches?community_ids=1&sport_ids=${TENNIS},36${more}`)).body.map(
    ({ id }: { id: number }) => id,
  );
const profile = async (who: Client) =>
  (await who.get(`/players/${ana.id}/sport-profiles`)).body[0].coach_profile;

test('a new profile is visible only to its owner until it is activated', async () => {
  // The status and the media are ignored on creation, so the answer below is inactive and has no
  // pictures; the text comes back trimmed.
  const wish = { sport_id: TENNIS, experience: ' Ten years ', status: CoachStatus.Active, media: [{}] };
  coach = (await ana.post('/coaches', wish)).body;
  expect(coach).toMatchObject({
    user_id: ana.id,
    community_ids: [1],
    status: CoachStatus.Inactive,
    experience: 'Ten years',
    media: [],
  });
  // One owner may have one profile per sport, so the same request is refused the second time.
  expect((await ana.post('/coaches', wish)).status).toBe(400);
  expect([await found(bo), await profile(bo), (await bo.get(`/coaches/${coach.id}`)).status]).toEqual([
    [],
    null,
    403,
  ]);
  expect((await ana.get(`/users/${ana.id}`)).body.coaches).toEqual([coach]);

  expect((await bo.put(`/coaches/${coach.id}`, { status: CoachStatus.Active })).status).toBe(403);
  // The sport is sent along but not read, so the profile stays with tennis, while a null does
  // empty the experience.
  const changes = { status: CoachStatus.Active, rate: '20', experience: null, sport_id: 36 };
  const { body } = await ana.put(`/coaches/${coach.id}`, changes);
  expect(body).toMatchObject({ experience: null, rate: '20', sport_id: TENNIS });
  expect([await found(bo), (await profile(bo)).id]).toEqual([[coach.id], coach.id]);
  // The exclusion applies before visibility is checked, so it leaves out even the viewer's own
  // profile.
  expect(await found(ana, `&exclude_user_ids=${ana.id}`)).toEqual([]);
});

test('the profile follows its owner to another town, and is hidden while they do not play the sport', async () => {
  const foundIn = async (town: number) =>
    (await bo.get(`/coaches?community_ids=${town}`)).body.map(({ id }: { id: number }) => id);
  await ana.put(`/users/${ana.id}/communities`, { community_ids: [2] });
  // A profile stores no town. The search looks at the owner's present communities, so a move
  // counts at once.
  expect([await foundIn(1), await foundIn(2)]).toEqual([[], [coach.id]]);
  await ana.put(`/users/${ana.id}/communities`, { community_ids: [1] });

  const { sport_level_ids } = users.get(ana.id)!;
  // Without a level for tennis the owner no longer plays it, which hides the profile from others
  // although its status is still active.
  users.patch(ana.id, { sport_level_ids: [] });
  expect([await found(bo), (await bo.get(`/coaches/${coach.id}`)).status]).toEqual([[], 403]);
  expect(await found(ana)).toEqual([coach.id]);
  users.patch(ana.id, { sport_level_ids });
});

test('a block hides the profile', async () => {
  const block = { type: UserRelationsType.Block, target_user_id: ana.id };
  await bo.post(`/users/${bo.id}/relations`, block);
  expect([await found(bo), (await bo.get(`/coaches/${coach.id}`)).status]).toEqual([[], 403]);
  await bo.del(`/users/${bo.id}/relations`, block);
});

test("a profile takes at most six of its owner's pictures, without duplicates", async () => {
  const pictureOf = (who: Client) => {
    const nothing = { type: null, size: null, context: null, context_id: null, created_at: 0 };
    return media.add({ id: randomUUID(), created_by: who.id, ...nothing }).id;
  };
  const path = `/coaches/${coach.id}/media`;
  const ids = Array.from({ length: 7 }, () => pictureOf(ana));
  const [first, ...others] = ids as [string, ...string[]];
  const entry = { status: 1, media: { id: first } };
  expect((await ana.post(path, { media_id: first })).body).toMatchObject(entry);
  // Posting the same picture again answers with the existing entry and takes up no second place.
  expect((await ana.post(path, { media_id: first })).body).toMatchObject(entry);
  expect((await ana.post(path, { media_id: pictureOf(bo) })).status).toBe(403);
  const answers = [];
  for (const media_id of others) answers.push((await ana.post(path, { media_id })).status);
  // One picture is attached already, so five more fit and the sixth of these is the seventh in
  // all.
  expect(answers).toEqual([200, 200, 200, 200, 200, 409]);
  await ana.del(`${path}/${first}`);
  expect((await ana.get(`/coaches/${coach.id}`)).body.media).toHaveLength(5);
});

test('a deleted profile disappears everywhere', async () => {
  expect((await bo.del(`/coaches/${coach.id}`)).status).toBe(403);
  expect((await ana.del(`/coaches/${coach.id}`)).status).toBe(204);
  // A repeated deletion succeeds too, as the route does nothing for an id that is gone.
  expect((await ana.del(`/coaches/${coach.id}`)).status).toBe(204);
  expect([await found(bo), await profile(ana)]).toEqual([[], null]);
});
