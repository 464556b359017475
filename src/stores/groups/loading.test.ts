import { GroupType, GroupUserStatus as Status } from 'contract';
import { timeout } from '~/common/utilities';
import { type App, ME, openApp } from '../../../test/openApp';
import { GroupsMQTT } from './GroupsMQTT';

const TENNIS = 2;
let app: App;
const held = () => app.states.groups.groups.map(({ id }) => id);
const user = (status: Status = Status.Member) => ({ user_id: ME, status });

beforeEach(() => {
  app = openApp();
});

test('a cached club keeps its identity, and is updated when its hash has changed', () => {
  const { groups } = app.states;
  const [club] = groups.merge([null, { id: 5, name: 'Old', hash: 'a', user: user() }]);
  groups.merge([{ id: 5, name: 'New', hash: 'a', counts: { members: 3 } }]);
  expect([club!.name, club!.counts.members]).toEqual(['Old', 3]);
  expect(groups.merge([{ id: 5, name: 'New', hash: 'a' }], true)).toEqual([club]);
  groups.merge([{ id: 5, name: 'Newer', hash: 'b' }, { id: 6 }]);
  expect([club!.name, held()]).toEqual(['Newer', [5, 6]]);
  groups.merge([{ id: 5, deleted_at: 1 }]);
  expect(held()).toEqual([6]);
});

test("each club is in one list, according to the user's membership", () => {
  const { groups } = app.states;
  app.services.groups.resetNewGroup();
  groups.merge([
    { id: 5, name: 'Éclair', user: user(Status.Admin) },
    { id: 6, name: 'Ace', user: user() },
    { id: 7, user: user(Status.Invited) },
    { id: 8, user: null },
    { id: 9, user: user(Status.Denied) },
  ]);
  const lists = [groups.joinedGroups, groups.pendingGroups, groups.communityGroups];
  expect(lists.map((list) => list.map(({ id }) => id))).toEqual([[6, 5], [7], [8]]);
});

test('ids requested together are batched, and failed ones are retried with the next batch', async () => {
  app.answers(() => [500]);
  const { groups } = app.services;
  void groups.loadGroupsByIds([5]);
  await timeout(50);
  void groups.loadGroupsByIds(['7', 5]);
  await timeout(150);
  app.answers(() => [200, { groups: [{ id: 5, user: null }] }]);
  void groups.loadGroupsByIds([9]);
  await timeout(150);
  expect(app.sent.map(({ body }) => body.ids)).toEqual(['5,7', '5,7,9']);
  expect(held()).toEqual([5]);
});

test('the draft club is prefilled where there is only one choice, and there is only one draft', () => {
  Object.assign(app.states.user, { communityIds: [4] });
  const { groups } = app.services;
  groups.resetNewGroup(GroupType.Standard);
  const outside = groups.resetNewGroup(GroupType.External);
  expect(outside).toMatchObject({ communityId: 4, sportId: TENNIS, enableChat: false, enableForum: true });
  groups.updateSport(-1, 36, null);
  expect([outside.sportId, held(), app.sent]).toEqual([36, [-1], []]);
});

test.each([
  // The club's sport, options, and where it leads.
  [TENNIS, {}, 'PUT /groups/5/users/7'],
  [TENNIS, { alwaysShowRequirements: true }, '/overlays/join/club/BCD23'],
  [36, {}, '/overlays/join/club/BCD23'],
  [36, { force: true }, 'PUT /groups/5/users/7'],
])('joining a club of sport %i with %j leads to %s', async (sport_id, options, where) => {
  Object.assign(app.states.user, { communityIds: [4] });
  app.states.groups.merge([{ id: 5, ref_code: 'BCD23', sport_id, community_id: 4 }]);
  app.answers(() => [200, user(Status.Request)]);
  const onSuccess = jest.fn();
  await app.services.groups.join({ refCode: 'BCD23' }, options, onSuccess);
  expect([...app.sent.map(({ call }) => call), ...app.pages.map(({ uri }) => uri)]).toEqual([where]);
  expect(onSuccess).toHaveBeenCalledTimes(where.startsWith('PUT') ? 1 : 0);

  app.answers(() => [500]);
  await app.services.groups.join({ id: 5 }, { force: true }, onSuccess);
  expect(onSuccess).toHaveBeenCalledTimes(where.startsWith('PUT') ? 1 : 0);
  expect(app.shownMessages).toHaveLength(1);
});

async function liveHandlers() {
  const handlers = new Map<string, (message: object) => Promise<void>>();
  const gateway = { register: (type: string, handler: never) => handlers.set(type, handler) };
  await new GroupsMQTT(app.states, app.services, gateway as never).init();
  return handlers;
}

test('each club is loaded once for all its missed updates', async () => {
  const handle = (await liveHandlers()).get('load_group')!;
  app.answers(() => [304]);
  await Promise.all([5, 6, 5, 6, 5].map((group_id) => handle({ payload: { group_id } })));
  expect(app.sent.map(({ call }) => call)).toEqual(['GET /groups/5', 'GET /groups/6']);
});

test('a live removal closes the pages of a club, unless they already say that it is private', async () => {
  const handlers = await liveHandlers();
  const closePages = jest.spyOn(app.services.navigation, 'closePagesOf');
  app.states.groups.merge([
    { id: 5, user: user() },
    { id: 6, user: user() },
  ]);
  app.answers(() => [403, { id: 5 }]);
  await app.services.groups.group.loadGroupById(5);
  for (const group_id of [5, 6]) await handlers.get('delete_group')!({ payload: { group_id } });
  expect(closePages.mock.calls).toEqual([['/overlays/clubs/6']]);
});
