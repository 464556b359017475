import {
  CompetitionDrawFormatType,
  CompetitionStatus,
  CompetitionTeamStatus,
  MeetParticipantStatus,
  MeetParticipantTag,
  ReviewType,
  UserRelationsType,
} from '../../contract/index.ts';
import { competitions } from '../competitions/index.ts';
import { newCompetition } from '../competitions/testing.ts';
import { clock } from '../core/clock.ts';
import { notices } from '../core/live/notify.ts';
import { answer, newMeet } from '../meets/testing.ts';
import { startServer, type Client } from '../testing.ts';

const { Endorsement, Feedback, Warning } = ReviewType;

let server: Awaited<ReturnType<typeof startServer>>;
let ana: Client;
let bo: Client;
/** They all played with Ana and Bo. */
let others: Client[];
let stranger: Client;
beforeAll(async () => {
  server = await startServer();
  const people = ['Ana', 'Bo', 'Cy', 'Di', 'Ed', 'Flo'].map((name) => server.newPerson(name));
  [ana, bo, ...others] = people as [Client, Client, ...Client[]];
  stranger = server.newPerson('Gus');
  const meet = await newMeet(ana, { num_players: 9 });
  for (const player of [bo, ...others]) await answer(player, meet.id, MeetParticipantStatus.Approved);
  clock.set((meet.end_datetime + 60) * 1000);
});
afterAll(() => server.close());

const write = (from: Client, to: Client, review_type: ReviewType, more: object = {}) =>
  from.post(`/reviews/${to.id}`, { review_type, body: 'Nice', ...more });
const about = async (viewer: Client, target: Client, more = '') =>
  (await viewer.get(`/reviews?target_user_id=${target.id}${more}`)).body;

test('there is one review per pair, and a new one replaces the old', async () => {
  await write(bo, ana, Feedback);
  const { body } = await write(bo, ana, Endorsement, { tags: ['fair', 'funny'], body: ' Great fun ' });
  expect(body).toMatchObject({
    review_type: Endorsement,
    tags: ['fair', 'funny'],
    content: { body: 'Great fun' },
  });
  expect(await about(stranger, ana)).toHaveLength(1);
  expect((await stranger.get(`/reviews/${ana.id}/stats`)).body).toEqual({
    num_endorsers: 1,
    counts: [
      { review_type: Endorsement, tag: 'fair', count: 1 },
      { review_type: Endorsement, tag: 'funny', count: 1 },
    ],
  });
  expect((await write(bo, ana, Endorsement, { tags: ['fair', 'funny', 'smart', 'helpful'] })).status).toBe(
    400,
  );
  expect((await write(bo, ana, Endorsement, { tags: ['rich'] })).status).toBe(400);

  await bo.del(`/reviews/${ana.id}`);
  expect([(await bo.del(`/reviews/${ana.id}`)).status, await about(stranger, ana)]).toEqual([204, []]);
});

test('a user may review only someone they played with recently', async () => {
  const eligible = async (who: Client) =>
    (await who.get(`/reviews/eligibility?source_user_id=${who.id}&target_user_id=${ana.id}`)).body
      .is_eligible;
  expect([await eligible(bo), await eligible(stranger), await eligible(ana)]).toEqual([true, false, false]);
  expect((await write(stranger, ana, Endorsement)).status).toBe(403);
  const soon = { start_datetime: clock.now() + 1, duration: 1 };
  const named = { reference_id: ana.id, status: MeetParticipantStatus.Approved };
  const meet = await newMeet(stranger, { ...soon, host_status: 1, participants: [named] });
  clock.set((meet.end_datetime + 1) * 1000);
  expect((await write(stranger, ana, Warning)).status).toBe(403);
  const now = clock.nowMs();
  clock.set(now + 190 * 86_400_000);
  expect(await eligible(bo)).toBe(false);
  clock.set(now);
});

test('feedback is visible only to its author and recipient, and notifies once', async () => {
  const [cy, di] = others as [Client, Client];
  await write(cy, bo, Feedback);
  await write(cy, bo, Feedback, { body: 'Nicer' });
  const seen = [cy, bo, di].map(async (who) => (await about(who, bo, '&scopes=CONTENT')).length);
  expect(await Promise.all(seen)).toEqual([1, 1, 0]);
  expect(notices.where({ user_id: bo.id }).filter(({ title }) => title.includes('feedback'))).toHaveLength(1);
  expect((await bo.get(`/users/${bo.id}/badges?min_timestamps=0,0,0,0,0,0`)).body.feedback).toBe(1);

  const archive = { source_user_id: cy.id, target_user_id: bo.id, is_archived: true };
  expect((await cy.put('/reviews/archive', archive)).status).toBe(403);
  await bo.put('/reviews/archive', archive);
  // Archived by Bo, it stays visible to its author Cy.
  expect([await about(bo, bo, '&is_archived=0'), (await about(cy, bo, '&is_archived=0')).length]).toEqual([
    [],
    1,
  ]);

  const block = { type: UserRelationsType.Block, target_user_id: cy.id };
  await bo.post(`/users/${bo.id}/relations`, block);
  expect((await bo.get(`/users/${bo.id}/badges?min_timestamps=0,0,0,0,0,0`)).body.feedback).toBe(0);
  await bo.del(`/users/${bo.id}/relations`, block);
});

test('others may warn of a no-show, who may not answer with a review', async () => {
  const [host, absent] = [server.newPerson('Host'), server.newPerson('Absent')];
  const meet = await newMeet(host);
  const entry = await answer(absent, meet.id, MeetParticipantStatus.Approved);
  const before = clock.nowMs();
  clock.set((meet.end_datetime + 60) * 1000);
  await host.put(`/meets/${meet.id}/participants/${entry.id}`, { tags: [MeetParticipantTag.NoShow] });
  expect((await write(absent, host, Warning)).status).toBe(403);
  expect((await write(host, absent, Warning)).status).toBe(200);
  const told = () =>
    notices.where({ user_id: absent.id }).filter(({ uri }) => uri.includes('player-review')).length;
  // Otherwise the player would know at once who warns others about them.
  expect(told()).toBe(0);
  await write(host, absent, Feedback);
  expect(told()).toBe(1);
  // Withdrawn feedback must not stay in the list of notifications.
  await host.del(`/reviews/${absent.id}`);
  expect(told()).toBe(0);
  clock.set(before);
});

test('warnings become public once there are more than three', async () => {
  const seen = async () => {
    const { counts } = (await stranger.get(`/reviews/${bo.id}/stats`)).body;
    return [(await about(stranger, bo, `&review_type=${Warning}`)).length, counts];
  };
  for (const other of others.slice(0, 3)) await write(other, bo, Warning);
  expect(await seen()).toEqual([0, []]);
  await write(others[3]!, bo, Warning);
  expect(await seen()).toEqual([4, [{ review_type: Warning, tag: null, count: 4 }]]);
});

test('the reciprocal review is included on request, and a block hides both', async () => {
  const cy = others[0]!;
  await write(ana, cy, Endorsement);
  expect((await about(ana, cy, '&scopes=RECIPROCAL'))[0].reciprocal).toBeNull();
  await write(cy, ana, Endorsement, { tags: ['smart'] });
  expect((await about(ana, cy, '&scopes=RECIPROCAL'))[0].reciprocal.tags).toEqual(['smart']);

  await cy.post(`/users/${cy.id}/relations`, { type: UserRelationsType.Block, target_user_id: ana.id });
  expect([await about(ana, cy), await about(cy, ana)]).toEqual([[], []]);
  expect((await write(ana, cy, Warning)).status).toBe(403);
});

test('playing in the same competition also allows a review', async () => {
  const [hal, ivy] = [server.newPerson('Hal'), server.newPerson('Ivy')];
  const { id, end_datetime } = await newCompetition(hal, {
    draw_format: CompetitionDrawFormatType.SingleRoundRobin,
  });
  const team = await ivy.post(`/competitions/${id}/teams`, { name: 'Ivy', members: [] });
  await hal.put(`/competitions/${id}/teams/${team.body.id}`, { status: CompetitionTeamStatus.Confirmed });
  const before = clock.nowMs();
  clock.set((end_datetime + 60) * 1000);
  expect((await write(ivy, hal, Endorsement)).status).toBe(403);
  competitions.patch(id, { status: CompetitionStatus.Ended });
  expect((await write(ivy, hal, Endorsement)).status).toBe(200);
  clock.set(before);
});
