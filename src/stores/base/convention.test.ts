/*
 * Checks rules that services share: a list read tells an empty result from a refusal, a refused
 * write shows one message unless it is silent, and a write to something uncached sends nothing. A
 * new app is opened before each test; `app.answers` sets the reply, and the tests then look at the
 * returned response, the shown messages and the sent requests.
 */
import { ReviewType, ScheduleContext } from 'contract';
import { PagedList } from '~/common/paging';
import { type App, openApp } from '../../../test/openApp';
import type { StoresServices } from '../StoresServices';
import type { WithModels, WriteOptions } from '.';

let app: App;
beforeEach(() => (app = openApp()));

/**
 * The last item of a row is the body that stands for an empty result, since some reads expect a
 * bare array and others a wrapping object.
 */
const reads: [string, (services: StoresServices) => Promise<WithModels<unknown>>, unknown][] = [
  ['club members', ({ groups }) => groups.groupUser.getGroupUsers(5), { group_users: [] }],
  ['club photos', ({ groups }) => groups.groupMedia.loadGroupMedia(5), []],
  [
    'schedules',
    ({ schedules }) => schedules.loadSchedules(ScheduleContext.Group, 5),
    { schedules: [], cached: [] },
  ],
  ['seeds', ({ competitions }) => competitions.team.getAutoSeeds('c'), []],
  ['leaderboards', ({ credLeaderboards }) => credLeaderboards.loadCredLeaderboardSummary(2, '2027'), []],
  ['players', ({ players }) => players.getPlayersByKeyword('an'), { players: [] }],
];

test.each(reads)(
  'a list of %s distinguishes empty from private, deleted and failed',
  async (_, read, empty) => {
    const list = new PagedList({ load: () => read(app.services), keyOf: (item) => item });
    app.answers(() => [200, empty]);
    await list.load();
    expect(list.state).toBe('empty');
    for (const status of [403, 404, 500]) {
      app.answers(() => [status, { error_code: 'refused' }]);
      const response = await read(app.services);
      expect([response.status, response.models, response.errorCode]).toEqual([status, undefined, 'refused']);
    }
    // The 500 of the last round still stands as the reply, so the list goes from empty to failed,
    // while the reads have shown no message.
    await list.load();
    expect([list.state, app.shownMessages]).toEqual(['failed', []]);
  },
);

test('a refused write shows one error unless it is silent', async () => {
  const review = (options?: WriteOptions) =>
    app.services.playerReview.createReview(9, Object.values(ReviewType)[0]!, [], 'Fair', options);
  app.answers(() => [400]);
  expect([(await review({ silent: true })).isSuccess, app.shownMessages.length]).toEqual([false, 0]);
  expect([(await review()).isSuccess, app.shownMessages.length]).toEqual([false, 1]);
});

test('a write to something that is no longer cached fails visibly, without a request', async () => {
  // Nothing has loaded club 5 into this app, so the 404 comes from the device itself.
  const { status } = await app.services.groups.groupTag.deleteGroupTag(5, 'tag');
  expect([status, app.shownMessages.length, app.sent]).toEqual([404, 1, []]);
});
