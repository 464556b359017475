/*
 * Tests how the active community, sport and list filters are derived, saved, restored and
 * switched. Every test starts with purged storage and a new app whose user belongs to three
 * communities. A restart is imitated by opening a second app on the same storage, and replies are
 * scripted or mocked.
 */
import { Times } from 'contract';
import { noReply, nothingToSend } from '~/common/http';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { type App, openApp } from '../../../test/openApp';

const [HO_CHI_MINH_CITY, LOS_ANGELES, LONDON] = [1, 4, 38];
let app: App;

beforeEach(() => {
  Storage.locals.purge();
  Storage.locals.put(LocalsStorageKeys.AccessToken, 'T1');
  app = openApp();
  app.states.user.communityIds = [LOS_ANGELES, HO_CHI_MINH_CITY, LONDON];
});

test('distances and names follow the active community, if the user belongs to it', () => {
  const { filters } = app.states;
  // The user does not belong to community 13, so it is not found and the generic name and
  // kilometres apply.
  const seen = [LOS_ANGELES, LONDON, HO_CHI_MINH_CITY, 13].map((id) => {
    filters.activeCommunityId = id;
    return `${filters.shortCommunityName} ${filters.distanceUnit}`;
  });
  expect(seen).toEqual(['Los Angeles mi', 'London mi', 'Ho Chi Minh City km', 'Community km']);
});

test('a restart restores the filters, without overwriting newer server values', async () => {
  const { filters } = app.states;
  Object.assign(filters, { activeCommunityId: 4, activeSportId: 2, maxDistance: 10, notFull: true });
  Object.assign(filters, { times: [Times.Evenings], filterSportIds: [2] });
  await filters.offlineSave();
  Storage.locals.flush();

  const restarted = openApp().states.filters;
  // Stands for a server value that arrives before the copy is loaded. The copy holds community 4,
  // but 1 stays; the sport is still null, so it becomes 2.
  restarted.activeCommunityId = 1;
  await restarted.offlineLoad();
  const { activeCommunityId, activeSportId, maxDistance, notFull, times, filterSportIds } = restarted;
  expect([activeCommunityId, activeSportId, maxDistance, notFull, times, filterSportIds]).toEqual([
    1,
    2,
    10,
    true,
    ['evenings'],
    [2],
  ]);
  // A reset clears the community and sport and selects every sport again, but keeps device
  // preferences such as the distance of 10.
  await restarted.reset();
  expect([restarted.activeSportId, restarted.maxDistance, restarted.filterSportIds.length > 10]).toEqual([
    null,
    10,
    true,
  ]);
});

test('a damaged copy is dropped', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  // Parsing this cut-off JSON throws before any filter is assigned, so `times` keeps its three
  // defaults.
  Storage.locals.put(LocalsStorageKeys.FiltersState, '{"times":');
  await app.states.filters.offlineLoad();
  expect([app.states.filters.times.length, Storage.locals.peek(LocalsStorageKeys.FiltersState)]).toEqual([
    3,
    null,
  ]);
});

test('the sport played last becomes the active one, if it is still played', async () => {
  const { filters, user } = app.states;
  const told: unknown[] = [];
  app.states.app.bus.on('activeSport/changed', (message) => told.push(message));
  const recent = jest.spyOn(app.services.players, 'getRecentActivityPlayers');
  // The user plays only sport 2. A latest sport of 36 is therefore passed over, and a missing
  // reply also falls back to the first sport played.
  for (const [latest, expected] of [
    [2, 2],
    [36, 2],
    [undefined, 2],
  ]) {
    // `load` returns at once while a sport is active, so each round has to clear it.
    filters.activeSportId = null;
    recent.mockResolvedValue(
      latest === undefined
        ? noReply()
        : Object.assign(nothingToSend(), { models: [{ id: 1, sport_id: latest, name: null, players: [] }] }),
    );
    await app.services.filters.load();
    expect(filters.activeSportId).toBe(expected);
  }
  // Null returns before anything is announced, so the three messages from the loop remain the only
  // ones.
  await app.services.filters.changeActiveSport(null);
  expect([user.sportIds, told]).toEqual([[2], Array(3).fill({ activeSportId: 2 })]);
});

test('switching community applies locally even if the request fails', async () => {
  app.answers(() => [500]);
  const order: string[] = [];
  app.states.app.bus.on('activeCommunity/changed', () => order.push('told'));
  await app.services.filters.changeActiveCommunity(HO_CHI_MINH_CITY);
  expect([app.states.filters.activeCommunityId, app.states.user.activeCommunityId, order]).toEqual([
    1,
    1,
    ['told'],
  ]);
  expect(app.sent[0]).toMatchObject({ call: 'PUT /users/7/communities', body: { active_community_id: 1 } });
});
