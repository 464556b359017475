/*
 * Checks how players are looked up, loaded in batches, retried and restored from the offline copy.
 * A lookup hands out a placeholder and queues its id; once the fake clock moves on, the queued ids
 * go out in requests, and the replies are merged into the same Player objects. The fake server
 * makes up a record for an id unless the people map holds one.
 */
import { type PlayerRecord, UserStatus } from 'contract';
import { autorun, runInAction } from 'mobx';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { type App, openApp } from '../../../test/openApp';

const record = (user_id: number, own: Partial<PlayerRecord> = {}): PlayerRecord => ({
  user_id,
  name: `Player ${user_id}`,
  basic_hash: `hash ${user_id}`,
  username: `player${user_id}`,
  bio: null,
  gender: 'F',
  age_group: 'A',
  image_url: 'https://zumaro.test/1.jpg',
  status: UserStatus.Active,
  last_seen: user_id,
  community_ids: [1],
  sport_level_ids: [2103],
  sport_position_ids: [],
  ...own,
});
const numbers = (count: number) => Array.from({ length: count }, (_, i) => i + 1);

let app: App;
/** The fake server omits players whose hash was sent. */
const people = new Map<number, PlayerRecord>();
beforeEach(async () => {
  jest.useFakeTimers();
  people.clear();
  app = openApp();
  app.answers((_, query) => {
    const hashes = query.hashes?.split(',') ?? [];
    const asked = query.user_ids.split(',').map((id: string) => people.get(Number(id)) ?? record(Number(id)));
    return [200, { players: asked.filter(({ basic_hash }: PlayerRecord) => !hashes.includes(basic_hash)) }];
  });
  await app.services.players.init();
});
afterEach(() => jest.useRealTimers());

/**
 * Moves the fake clock by 800 ms and lets promises settle on the way, which covers both the wait
 * before a batch and its replies.
 */
const soon = () => jest.advanceTimersByTimeAsync(800);
/**
 * The number of ids in each request, in the order of sending.
 */
const asked = () => app.sent.map(({ body }) => body.user_ids.split(',').length);

test('230 players looked up at once take three requests, and each placeholder is filled in', async () => {
  const { players } = app.states;
  const seen: string[] = [];
  // The map of players is not observable, but the name is, so this runs again when player 7 is
  // filled in.
  const stop = autorun(() => seen.push(players.getByUserId(7)!.name));
  const held = numbers(230).map((id) => players.getByUserId(String(id)));
  // The id 0 is invalid and dropped, while the number 7 finds the player that was looked up as the
  // string '7'.
  expect(players.getByUserIds([0, 7])).toEqual([held[6]]);

  await soon();
  stop();
  expect(asked()).toEqual([100, 100, 30]);
  expect(seen).toEqual(['Unknown', 'Player 7']);
  expect(players.getByUserId(230)).toBe(held[229]);

  app.services.players.getPlayersByUserIds(numbers(230));
  await soon();
  // These players have just been loaded, so asking again sends nothing and the count stays at 3.
  // After 601 more seconds they are requested again.
  expect(app.sent).toHaveLength(3);
  await jest.advanceTimersByTimeAsync(601_000);
  app.services.players.getPlayersByUserIds(numbers(230));
  // Player 7 is already among the 230 being asked for, so this adds neither an id nor a request.
  app.services.players.getPlayersByUserIds([7]);
  await soon();
  expect(asked().slice(3)).toEqual([100, 100, 30]);
  // Players already held are asked for along with their hashes, so the last 30 ids carry 30
  // hashes.
  expect(app.sent.at(-1)!.body.hashes.split(',')).toHaveLength(30);
});

test('players that failed to load are retried with the next batch, and when the network is back', async () => {
  const { players } = app.services;
  let isDown = true;
  app.answers((_, query) =>
    isDown ? [502] : [200, { players: query.user_ids.split(',').map((id: string) => record(Number(id))) }],
  );
  const userIds = () => app.sent.map(({ body }) => body.user_ids);
  players.getPlayersByUserIds([1, 2]);
  await soon();
  players.getPlayersByUserIds([3]);
  await soon();
  // Players 1 and 2 stay pending after the 502 and go out again together with 3.
  expect(userIds()).toEqual(['1,2', '1,2,3']);

  isDown = false;
  runInAction(() => (app.states.auth.token = 'mine'));
  // Two separate actions, because within a single one reactions would see only the final
  // 'connected' and miss that the connection had been lost.
  for (const status of ['connection_lost', 'connected'])
    runInAction(() => (app.states.app.mqttStatus = status));
  await soon();
  expect([userIds().at(-1), app.states.players.getByUserId(2)!.name]).toEqual(['1,2,3', 'Player 2']);
});

test('recently seen players are restored at the next start, without overwriting newer data', async () => {
  const { players } = app.states;
  Storage.locals.put(LocalsStorageKeys.AccessToken, 'mine');
  players.merge(numbers(310).map((id) => record(id, { bio: `Bio ${id}` })));
  players.getByUserId(999);
  await players.offlineSave();
  Storage.locals.flush();

  await players.reset();
  players.merge([record(310, { name: 'New name' })]);
  // Only a placeholder, unlike 310, which is loaded. The restore therefore fills in 309 in place
  // and skips the copy of 310.
  const mentioned = players.getByUserId(309)!;
  await players.offlineLoad();
  // The copy is cut to 300 players, and 309 and 310 are among them because last_seen equals the id
  // here. Restoring thus adds nobody beyond those 300.
  expect(players.players.size).toBe(300);
  expect([players.getByUserId(310)!.name, mentioned.name, mentioned.bio]).toEqual([
    'New name',
    'Player 309',
    'Bio 309',
  ]);

  // Players whose hash matches are not sent again.
  for (const { userId } of players.players.values()) people.set(userId, record(userId));
  // The hash comes from the restored copy and matches, so the reply leaves 309 out. A player
  // missing from the reply counts as unchanged and still becomes loaded.
  app.services.players.getPlayersByUserIds([309]);
  await soon();
  expect([app.sent.at(-1)!.body.hashes, mentioned.loaded]).toEqual(['hash 309', true]);
});
