/*
 * Runs two devices, Ana's and Bo's, against one back end and checks what each sees after the other
 * acts. The server and both devices are opened once and shared, so players, blocks and the
 * server's clock carry over from test to test, and the order of the tests matters. Failures are
 * injected in two places: networkFaults wraps the requests of one device, while the server's
 * faults make it answer with an error. Effects that reach the other device without a request of
 * its own are awaited with eventually.
 */
import {
  CoachStatus,
  type KudoDimension,
  KudoReferenceType,
  MediaContext,
  ReviewType,
  sportsById,
  wallTimeAt,
} from 'contract';
import { generateUUID } from '~/common/utilities';
import { eventually } from '../../../test/app';
import { type Device, openDevice } from '../../../test/devices';
import { network } from '../../../test/network';
import { type BackEnd, startBackEnd } from '../../../test/server';
import type { CoachMedia } from '../coaches';
import type { MediaItem } from '../media';

const TENNIS = 2;
const HOUR = 3600;
const FAILED = 'Something went wrong. Please try again.';
const { Endorsement, Feedback } = ReviewType;

let server: BackEnd;
let ana: Device;
let bo: Device;

beforeAll(async () => {
  server = await startBackEnd();
  ana = await openDevice(server);
  bo = await openDevice(server);
  for (const [{ services, userId }, name] of [
    [ana, 'Ana Silva'],
    [bo, 'Bo Trần'],
  ] as const) {
    await services.players.init();
    await services.user.api.updateUserProfile(userId, { name });
  }
});
afterAll(async () => {
  await Promise.all([ana.close(), bo.close()]);
  await server.stop();
});
beforeEach(() => {
  // Setting the length empties the array that the device itself holds; assigning a new one would
  // only change the local variable.
  for (const { shownMessages } of [ana, bo]) shownMessages.length = 0;
});

/**
 * Looking up a player who is not held yet also starts the load. The assertion holds because null
 * is returned only for invalid ids.
 */
const seen = (by: Device, who: Device | number) =>
  by.states.players.getByUserId(typeof who === 'number' ? who : who.userId)!;

test('an unknown player is a placeholder at first, and gets their name once loaded', async () => {
  // Looked up once: the placeholder is the object that later receives the name, so no second
  // lookup is needed.
  const shown = seen(ana, bo);
  expect(shown.name).toBe('Unknown');
  await eventually(() => shown.name === 'Bo Trần');
});

test('a player who failed to load appears when the network is back', async () => {
  const { userId } = await server.newPlayer();
  let tries = 0;
  ana.networkFaults = async () => {
    tries += 1;
    throw new TypeError('Network request failed');
  };
  const shown = seen(ana, userId);
  // Waits until a request has really been attempted and failed. Lifting the fault earlier could
  // let the first load succeed, and the retry would go untested.
  await eventually(() => tries > 0);
  ana.states.app.mqttStatus = 'connection_lost';
  // The fault is lifted before the status turns to 'connected', since the retry triggered by that
  // change has to get through.
  ana.networkFaults = (send) => send();
  expect(shown.name).toBe('Unknown');
  ana.states.app.mqttStatus = 'connected';
  await eventually(() => shown.name === 'Kim Lee');
});

test('a block works both ways, and a failed one shows an error', async () => {
  const found = async ({ services }: Device) =>
    (await services.players.getPlayersByFilter({})).models!.map(({ userId }) => userId);
  // The fault hits only the first attempt: the same call succeeds below without anything clearing
  // it.
  await server.dev('PUT', 'faults', [{ method: 'POST', path: `/users/${bo.userId}/relations`, status: 500 }]);
  await bo.services.players.ui.onConfirmBlockPlayer(ana.userId);
  expect([bo.shownMessages, await found(bo)]).toEqual([[FAILED], expect.arrayContaining([ana.userId])]);

  await bo.services.players.ui.onConfirmBlockPlayer(ana.userId);
  // Ana did nothing herself, so her device learns of the block from the server a little later.
  await eventually(() => ana.states.user.blockedByUserIds.includes(bo.userId));
  expect([await found(ana), await found(bo)].flat()).not.toContain(ana.userId);
  expect(await found(ana)).not.toContain(bo.userId);
  // Loaded explicitly, because Ana still holds Bo's data from before the block. The server now
  // sends his name but withholds his username and communities.
  await ana.services.players.getPlayersByUserId(bo.userId);
  expect(seen(ana, bo)).toMatchObject({ name: 'Bo Trần', username: null, communityIds: [] });

  await bo.services.players.getPlayersByUserId(ana.userId);
  expect(seen(bo, ana).username).toBeNull();

  await bo.services.user.relations.removeRelation(-1, ana.userId);
  // Bo's own device has the username back as soon as the call resolves, while Ana's has to hear of
  // it first, hence the wait below.
  expect(seen(bo, ana).username).not.toBeNull();
  await eventually(() => seen(ana, bo).username !== null);
  expect(ana.states.user.blockedByUserIds).toEqual([]);
});

/** Ana and Bo have played tennis in Los Angeles, and it is just over. */
async function played() {
  const draft = ana.services.meets.generateNewMeet();
  // The meet has to lie ahead while it is created and joined, so it starts in an hour, and the
  // server's clock is moved past it afterwards.
  const start = Math.floor(Date.now() / 1000) + HOUR;
  Object.assign(draft, { startDateTime: start, autoApproval: true, numPlayers: 4, hostStatus: 1 });
  const { body } = await ana.services.meets.meet.saveMeet(draft);
  await bo.services.meets.loadMeetById(body.id);
  // With autoApproval set on the draft, Bo takes part without Ana having to approve him.
  await bo.services.meets.participant.status.onJoin({ id: body.id }, null, { force: true });
  const now = start + 4 * HOUR;
  await server.dev('PUT', 'clock', { at: now });
  // The month is that of the local time in Los Angeles, not of UTC: at 03:00 UTC on 1 May it is
  // still 30 April there, which gives a month ending in '-04'.
  const { year, month } = wallTimeAt(now, 'America/Los_Angeles');
  return { id: body.id as number, month: `${year}-${String(month).padStart(2, '0')}` };
}

test('kudos are given once, and each pair has one review', async () => {
  const { id, month } = await played();
  const meet = (await bo.services.meets.loadMeetById(id)).model!;
  expect([meet.canGiveKudos, meet.hasGivenKudos]).toEqual([true, false]);

  const [serve, volley] = sportsById.get(TENNIS)!.kudo_dimensions as [KudoDimension, KudoDimension];
  const give = ({ id: kudo_dimension_id }: KudoDimension) =>
    bo.services.kudos.saveKudos(KudoReferenceType.Meet, id, [{ user_id: ana.userId, kudo_dimension_id }]);
  bo.networkFaults = async (send, { url }) => {
    // The request is sent and answered first, and only then does the call fail. The server
    // therefore has the kudos although Bo's device sees an error, as when a reply gets lost.
    const reply = await send();
    if (url.endsWith('/kudos')) throw new TypeError('Network request failed');
    return reply;
  };
  expect((await give(serve)).isSuccess).toBe(false);
  bo.networkFaults = (send) => send();
  expect(meet.hasGivenKudos).toBe(false);
  // The server refuses Volley because it already holds Serve from the attempt that seemed to fail.
  // The refusal also brings the meet up to date: hasGivenKudos turns true, with one kudo.
  expect((await give(volley)).status).toBe(409);
  expect(bo.shownMessages.at(-1)).toMatch(/already sent/);
  expect([meet.hasGivenKudos, meet.kudos.length]).toEqual([true, 1]);
  // Sending the first choice again changes nothing: there is still a single kudo, for Serve and
  // not for Volley.
  await give(serve);
  expect(meet).toMatchObject({ canGiveKudos: false, hasGivenKudos: true });
  expect(meet.kudos.map(({ kudoDimension, targetUser }) => [kudoDimension, targetUser])).toEqual([
    [serve, seen(bo, ana)],
  ]);
  const board = (await bo.services.credLeaderboards.loadCredLeaderboards(serve.id, month)).model;
  expect(board!.rankings.map(({ userId, score }) => [userId, score])).toEqual([[ana.userId, 1.5]]);

  const reviews = bo.services.playerReview;
  expect((await reviews.checkReviewEligibility(ana.userId)).model).toBe(true);
  await reviews.createReview(ana.userId, Feedback, [], 'Call the score, please');
  // A second review for the same pair takes the place of the first, so the Feedback is gone from
  // the list and the stats count one endorsement.
  const { model } = await reviews.createReview(ana.userId, Endorsement, ['fair', 'smart'], 'Great rallies');
  expect([model!.content.body, model!.tagsDescription]).toEqual(['Great rallies', 'Fair, Smart']);
  const { models } = await ana.services.playerReview.getReviews({ targetUserId: ana.userId });
  expect(models!.map(({ reviewType }) => reviewType)).toEqual([Endorsement]);
  const stats = (await ana.services.playerReview.getReviewStats(ana.userId)).model!;
  expect([stats.endorsements, stats.counts.map(({ tag }) => tag)]).toEqual([1, ['fair', 'smart']]);
});

const DOT =
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';

/** An uploaded photo for Ana's profile. */
async function photo(): Promise<CoachMedia & { media: MediaItem }> {
  const { coaches, media } = ana.services;
  const picture = { id: generateUUID(), context: MediaContext.Coach, type: 'image/png' };
  // Parsing the picture through a coach that is never saved gives a complete CoachMedia entry,
  // just as a server record would.
  const [entry] = coaches.generateNewCoach().parseJson({ media: [{ media: picture }] }).media;
  const { body: url } = await media.api.getSignedUploadUrl(picture.id);
  const bytes = Buffer.from(DOT, 'base64') as never;
  await network.fetch(url, { method: 'PUT', headers: { 'Content-Type': 'image/png' }, body: bytes });
  // Comes last, once the bytes have been uploaded to the signed URL for this id.
  await media.createMedia(entry!.media!);
  return entry as CoachMedia & { media: MediaItem };
}

test('a coach keeps the old photo when the new one fails', async () => {
  const { coaches } = ana.services;
  const coach = coaches.generateNewCoach();
  Object.assign(coach, { sportId: TENNIS, experience: 'Ten years' });
  await coaches.coach.saveCoach(coach);
  coach.status = CoachStatus.Active;
  await coaches.coach.saveCoach(coach);
  expect(ana.states.user.coaches).toEqual([coach]);

  const [before, after] = [await photo(), await photo()];
  // The last argument is the id of the photo to replace, so one call both adds the new photo and
  // removes the old one.
  const replace = () => coaches.coachMedia.saveCoachMedia(coach.id, after, before.media.id);
  // Reloads the coach on Bo's device, so the result is what the server holds and not what Ana's
  // device assumes.
  const shown = async () => {
    await bo.services.coaches.coach.loadCoachById(coach.id);
    return bo.states.coaches.getByCoachId(coach.id)!.media.map(({ media }) => media!.id);
  };
  await coaches.coachMedia.saveCoachMedia(coach.id, before);
  await server.dev('PUT', 'faults', [{ method: 'POST', path: '/coaches/*/media', status: 500 }]);
  expect((await replace()).isSuccess).toBe(false);
  // The old photo may go only after the new one is stored; removing it first would leave the coach
  // with none here.
  expect(await shown()).toEqual([before.media.id]);
  await replace();
  expect(await shown()).toEqual([after.media.id]);

  const { models } = await bo.services.coaches.loadFilteredCoaches(undefined, true);
  expect(models!.map(({ id, user }) => [id, user])).toEqual([[coach.id, seen(bo, ana)]]);
  await coaches.coach.deleteCoachProfile(coach.id);
  expect(ana.states.user.coaches).toEqual([]);
});
