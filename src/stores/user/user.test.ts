/*
 * Runs the user services of a launched app against a test server, and checks what the app holds
 * both right after a change and after a reload. The tests share one server, one app and one
 * signed-in player, and they build on each other: the first expects a gender of null, which a
 * later test sets. Switching `network.isOffline` makes requests fail. The order of the tests
 * therefore matters.
 */
import {
  PaymentMethod,
  PlayerGender,
  SportsCatalogue,
  UserNotificationKey,
  UserRelationsType,
} from 'contract';
import type { Stores } from '~/stores';
import { launch, quit } from '../../../test/app';
import { network } from '../../../test/network';
import { type BackEnd, type Player, startBackEnd } from '../../../test/server';

let server: BackEnd;
let kim: Player;
let app: Stores;
/**
 * Takes the place of the app's alert, so that the tests can count the errors shown to the user.
 */
const shown = jest.fn();

beforeAll(async () => {
  server = await startBackEnd();
  kim = await server.newPlayer();
  app = await launch({ url: server.url });
  await app.services.app.start();
  await app.services.auth.loginWithEmail(kim.email, kim.password);
  app.services.app.ui.setIndicatorRef({ alertMessage: shown, onRemove() {} });
});
// The app keeps the same mock throughout, so its calls must be forgotten or they would count in
// the next test.
beforeEach(() => shown.mockReset());
afterAll(async () => {
  await quit();
  await server.stop();
});

/** Reloads the user from the server. */
async function reloaded() {
  await app.services.user.loadUser();
  return app.states.user;
}

test('a refused change is rolled back, and shows an error unless the page does', async () => {
  // The address belongs to another player, so the server refuses it. The caller gets the error
  // code to show by itself, and no alert appears.
  const { user } = app.services;
  const other = await server.newPlayer();
  const { status, errorCode } = await user.updateUserAccount(other.email);
  expect([status, errorCode, app.states.user.email]).toEqual([400, 'email_already_exists', kim.email]);
  expect(shown).not.toHaveBeenCalled();

  network.isOffline = true;
  // Both changes are under way at once, and each must undo its own field without disturbing the
  // other. Two failures make two alerts.
  await Promise.all([
    user.updateGender(PlayerGender.Female),
    user.toggleNotification(UserNotificationKey.Chat),
  ]);
  network.isOffline = false;
  expect(app.states.user.gender).toBeNull();
  // The left side is read before the reload starts, so this compares the rolled-back value with
  // the server's.
  expect(app.states.user.notifications).toEqual((await reloaded()).notifications);
  expect(shown).toHaveBeenCalledTimes(2);
});

test('sports and communities are sent as full lists', async () => {
  const { user, app: life } = app.services;
  const { id: sportId, levels } = app.states.user.sports[0]!;
  // Takes the id of a level, not of a sport. Afterwards the list holds this level alone, with no
  // second one for the same sport.
  await user.addUserSports(levels[0]!.id);
  expect((await reloaded()).sportsLevelsIds).toEqual([levels[0]!.id]);
  expect((await user.addUserSports(999_999)).status).toBe(404);
  network.isOffline = true;
  await user.removeSport(sportId);
  network.isOffline = false;
  expect(app.states.user.sportsLevelsIds).toEqual([levels[0]!.id]);

  expect(app.states.filters.activeCommunityId).toBe(4);
  // A community that the user already has needs no request, so the result carries none.
  expect((await user.addCommunity(4)).request).toBeNull();
  await user.removeCommunity(4);
  // Removing the active community makes a remaining one active: 4 goes, 1 takes over. The MQTT
  // gateway has to follow the same list.
  expect([app.states.filters.activeCommunityId, (await reloaded()).communityIds]).toEqual([1, [1]]);
  expect(app.states.app.mqttGateway.communityIds).toEqual([1]);
  await user.removeCommunity(1);
  expect(app.states.filters.activeCommunityId).toBeNull();
  // With no community left, the home page may not open and the user is sent to onboarding.
  await life.onboard();
  expect([life.mayOpenHome, app.states.navigation.activeUri]).toEqual([false, '/overlays/onboard/welcome']);
});

test('a refused sport or community is rolled back, and can be added again', async () => {
  const { user } = app.services;
  const held = () => [
    app.states.user.communityIds,
    app.states.filters.activeCommunityId,
    app.states.user.sportIds,
  ];
  const before = held();
  network.isOffline = true;
  await Promise.all([user.addCommunity(2), user.addUserSports(SportsCatalogue.sports.at(-1)!.levels[0]!.id)]);
  expect(held()).toEqual(before);
  network.isOffline = false;
  // Had the rollback left 2 in the list, this call would send nothing, as with community 4 above,
  // and the reload would lack it.
  await user.addCommunity(2);
  expect((await reloaded()).communityIds).toContain(2);
});

test('a response that predates a change does not undo it', async () => {
  const { user } = app.services;
  const { gateway } = user.api;
  // Bound before the spy is set, so the mock can still reach the real method.
  const send = gateway.sendWithToken.bind(gateway);
  // The server answers with the old user, then the gender changes, and then the old answer
  // arrives. The mock serves one call, so requests made by `updateGender` are not caught by it.
  const late = jest.spyOn(gateway, 'sendWithToken').mockImplementationOnce(async (...request) => {
    const answer = await send(...request);
    await user.updateGender(PlayerGender.Female);
    return answer;
  });
  await user.loadUser();
  late.mockRestore();
  expect(app.states.user.gender).toBe(PlayerGender.Female);
});

test('favourites exclude blocked users, in either direction', async () => {
  const { relations } = app.services.user;
  const other = await server.newPlayer();
  await relations.addRelation(UserRelationsType.Favorite, other.userId);
  // Adding the same favourite twice succeeds and leaves a single entry.
  expect((await relations.addRelation(UserRelationsType.Favorite, other.userId)).status).toBe(204);
  expect(app.states.user.favoriteUserIds).toEqual([other.userId]);
  await relations.addRelation(UserRelationsType.Block, other.userId);
  expect([app.states.user.favoriteUserIds, app.states.user.blockedUserIds]).toEqual([[], [other.userId]]);
  await relations.removeRelation(UserRelationsType.Block, other.userId);
  expect((await reloaded()).blockedUserIds).toEqual([]);
});

test('a badge cleared while its count was loading stays cleared', async () => {
  const { badges } = app.states.user;
  const { badges: services } = app.services.user;
  // The badge is cleared during the request, so the answered 3 is out of date and must be dropped,
  // while feed takes its 2. The 4 in stats outlasts the answered 0.
  jest.spyOn(services.api, 'getBadges').mockImplementationOnce(async () => {
    badges.clear('chat');
    return { isSuccess: true, body: { chat: 3, feed: 2, stats: 0 } } as never;
  });
  badges.stats = 4;
  await services.syncBadges();
  expect([badges.chat, badges.feed, badges.stats]).toEqual([0, 2, 4]);
  await badges.reset();
  expect([badges.feed, badges.minTimestamps.chat]).toEqual([0, 0]);
});

test('the offline copy restores everything, whichever version wrote it', async () => {
  const { Storage } = require('~/common/storage') as typeof import('~/common/storage');
  const { user } = app.states;
  const { PaymentMethodInfo } = require('~/stores/user') as typeof import('~/stores/user');
  const method = { id: 'p1', method: PaymentMethod.Zelle, method_data: { phone_number: '555' } };
  user.paymentMethods = [new PaymentMethodInfo(app.states, method)];
  // An empty list is the edge case of the copy, which stores permissions as one joined text.
  user.permissions = [];
  await user.offlineSave();
  Storage.locals.flush();
  await user.reset();
  expect([user.isKnown, user.role, user.paymentMethods]).toEqual([false, 2, []]);
  await user.offlineLoad();
  expect([user.isKnown, user.email, user.permissions]).toEqual([true, kim.email, []]);
  expect(user.paymentMethods[0]).toMatchObject({ title: 'Zelle', subName: '555' });

  // A copy with few fields: the missing positions become an empty list. The first name skips the
  // leading "#12".
  Storage.locals.put('USER_STATE', { userId: 5, publicId: 'x', name: '#12 Anna Lee' });
  await user.offlineLoad();
  expect([user.offlineLoaded, user.sportPositionIds, user.firstName]).toEqual([true, [], 'Anna']);
});
