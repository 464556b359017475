import {
  FeatureFlags,
  sportsById,
  PlayerGender,
  UserNotificationKey,
  UserPermissions,
  UserRelationsType,
  UserRole,
  UserStatus,
} from '../../contract/index.ts';
import { outbox } from '../core/live/outbox.ts';
import { users } from '../core/data/users.ts';
import { startServer, type Client } from '../testing.ts';
import { newChats } from './hooks.ts';
import { activeAmong } from './rules.ts';

let server: Awaited<ReturnType<typeof startServer>>;
let ana: Client;
let bo: Client;
let staff: Client;
let admin: Client;
beforeAll(async () => {
  server = await startServer();
  [ana, bo] = [server.newPerson('Ana Silva'), server.newPerson('Bo Đức')];
  staff = server.newPerson('Sam', { permissions: [UserPermissions.ManageUsers] });
  admin = server.newPerson('Ada', { role: UserRole.Admin });
});
afterAll(() => server.close());

const stored = (who: Client) => users.get(who.id)!;

test("a user cannot change another user's data", async () => {
  const before = stored(ana);
  const writes: [keyof Client & ('put' | 'post' | 'del' | 'get'), string, object?][] = [
    ['get', ''],
    ['put', '', { email: 'x@example.com' }],
    ['put', '/profile', { name: 'X' }],
    ['put', '/avatar', { data: null }],
    ['put', '/locale', { locale: 'vi' }],
    ['put', '/sports', { sport_level_ids: [] }],
    ['put', '/communities', { community_ids: [] }],
    ['put', '/terms'],
    ['put', '/devices', { device_id: 'x' }],
    ['put', '/permissions', { permission: UserPermissions.Developer }],
    ['put', '/feature-flags', { featureFlag: FeatureFlags.AdsEEA }],
    ['put', '/status', { status: UserStatus.Blocked }],
    ['post', '/notifications/chat'],
    ['del', '/notifications/chat'],
    ['get', '/badges'],
    ['del', '/badge'],
    ['get', '/relations'],
    ['post', '/relations', { type: UserRelationsType.Favorite, target_user_id: bo.id }],
    ['del', '/relations', { type: UserRelationsType.Favorite, target_user_id: bo.id }],
    ['del', ''],
  ];
  for (const [method, path, body] of writes) {
    const call = `${method} ${path}`;
    expect([call, (await bo[method](`/users/${ana.id}${path}`, body)).status]).toEqual([call, 403]);
    expect([call, (await server.anybody[method](`/users/${ana.id}${path}`, body)).status]).toEqual([
      call,
      401,
    ]);
  }
  expect(stored(ana)).toEqual(before);
});

test("feedback cannot be sent in another user's name", async () => {
  const letter = { body: 'Delete my account', data: { user_id: ana.id, page: 'help' } };
  for (const [who, user_id] of [
    [server.anybody, null],
    [bo, bo.id],
  ] as const) {
    expect((await who.post('/feedback', letter)).status).toBe(204);
    expect(outbox.first({ kind: 'feedback' }, '-id')!.data).toEqual({ page: 'help', user_id });
  }
});

test('an Admin has the staff tools of the app without any permission of their own', async () => {
  const { permissions } = (await admin.get(`/users/${admin.id}`)).body;
  expect(permissions.toSorted()).toEqual(Object.values(UserPermissions).toSorted());
  expect(stored(admin).permissions).toEqual([]);
});

test('staff change names, emails and permissions, but only an Admin changes passwords and Admins', async () => {
  const { BDRep, Developer } = UserPermissions;
  const di = server.newPerson('Di', { permissions: [Developer] });
  const user = `/users/${di.id}`;
  expect((await staff.put(`${user}/profile`, { name: 'Dinh', bio: 'staff wrote this' })).status).toBe(204);
  expect(stored(di)).toMatchObject({ name: 'Dinh', bio: null });
  expect((await staff.put(user, { password: 'secret9' })).status).toBe(403);
  expect((await admin.put(user, { password: 'secret9' })).status).toBe(204);
  expect((await staff.put(`/users/${admin.id}`, { email: 'mine@example.com' })).status).toBe(403);
  expect((await staff.put(`/users/${staff.id}/permissions`, { permission: Developer })).status).toBe(403);
  for (const held of [[Developer, BDRep], [Developer]]) {
    await staff.put(`${user}/permissions`, { permission: BDRep });
    expect(stored(di).permissions).toEqual(held);
  }
});

test('an absent field is kept, null clears it, and invalid values are refused', async () => {
  const profile = `/users/${ana.id}/profile`;
  await ana.put(profile, { bio: 'Hi', gender: PlayerGender.Female });
  await ana.put(profile, { gender: null });
  expect(stored(ana)).toMatchObject({ name: 'Ana Silva', bio: 'Hi', gender: null });
  for (const wrong of [{ name: ' ' }, { gender: 'X' }, { name: { a: 1 } }])
    expect((await ana.put(profile, wrong)).status).toBe(400);
  expect((await ana.put(`/users/${ana.id}/avatar`)).status).toBe(400);
  for (const locale of ['vi-VN', 'vi VN', '']) await ana.put(`/users/${ana.id}/locale`, { locale });
  expect(stored(ana).locale).toBe('vi-VN');
  await ana.put(`/users/${ana.id}/locale`, { locale: 'en' });

  const { community_ids, sport_level_ids } = stored(ana);
  await ana.put(`/users/${ana.id}/communities`, { active_community_id: 1 });
  await ana.put(`/users/${ana.id}/sports`, { sport_position_ids: [] });
  expect([community_ids.length, sport_level_ids.length]).toEqual([1, 1]);
  expect(stored(ana)).toMatchObject({ community_ids, sport_level_ids });
});

test('emails and usernames are unique, ignoring case', async () => {
  const account = (body: object) => ana.put(`/users/${ana.id}`, body);
  expect((await account({})).body).toEqual({ error_code: 'missing_parameters' });
  expect((await account({ email: stored(bo).email.toUpperCase() })).body.error_code).toBe(
    'email_already_exists',
  );
  expect((await account({ username: stored(bo).username.toUpperCase() })).body.error_code).toBe(
    'username_taken',
  );
  expect((await account({ username: 'a b' })).status).toBe(400);
  expect((await account({ username: 'Ana.S' })).status).toBe(204);
  expect((await server.anybody.get('/slugs/aNA.s')).body).toEqual({ user_id: ana.id });
  expect((await server.anybody.get('/slugs/ana.silva')).status).toBe(404);
  expect((await server.anybody.get(`/slugs/${bo.id}`)).body).toEqual({ user_id: bo.id });
  expect((await account({ username: String(bo.id) })).body.error_code).toBe('username_taken');
});

test('a user has one level per sport, and positions only in their sports', async () => {
  const [volleyball, tennis] = [[6101, 6104], 2103];
  const { positions } = sportsById.get(6)!;
  const sports = {
    sport_level_ids: [volleyball[0], tennis, volleyball[1]],
    sport_position_ids: [positions[0]!.id],
  };
  await ana.put(`/users/${ana.id}/sports`, sports);
  expect(stored(ana)).toMatchObject({
    sport_level_ids: [tennis, volleyball[1]],
    sport_position_ids: [positions[0]!.id],
  });
  await ana.put(`/users/${ana.id}/sports`, { ...sports, sport_level_ids: [tennis] });
  expect(stored(ana).sport_position_ids).toEqual([]);
  expect((await ana.put(`/users/${ana.id}/sports`, { sport_level_ids: [1] })).status).toBe(400);
});

test.each([
  { communities: [1, 4], wanted: 4, before: 1, active: 4 },
  { communities: [1, 4], wanted: undefined, before: 4, active: 4 },
  { communities: [1], wanted: undefined, before: 4, active: 1 },
  { communities: [], wanted: undefined, before: 4, active: null },
])('of the communities $communities, $active is active', ({ communities, wanted, before, active }) => {
  expect(activeAmong(communities, wanted, before)).toBe(active);
});

test('a device gets pushes only for the user who last signed in on it', async () => {
  const device = { device_id: 'shared', device_type: 'ios', notification_token: 'ring' };
  await ana.put(`/users/${ana.id}/devices`, device);
  await bo.put(`/users/${bo.id}/devices`, { device_id: 'shared' });
  expect([stored(ana).devices, stored(bo).devices.length]).toEqual([[], 1]);
});

test('badges count the items that are newer than each timestamp', async () => {
  newChats.implement((userId, since) => (userId === ana.id && since < 50 ? 3 : 0));
  const badges = (times: string) => ana.get(`/users/${ana.id}/badges?min_timestamps=${times}`);
  expect((await badges('0,0,0,0,0,0')).body).toEqual({
    groups: 0,
    chat: 3,
    notifications: 0,
    feedback: 0,
    stats: 0,
    feed: 0,
  });
  expect((await badges('0,50,0,0,0,0')).body.chat).toBe(0);
});

test('a notification category can be turned off and on', async () => {
  const path = `/users/${ana.id}/notifications/${UserNotificationKey.Chat}`;
  await ana.del(path);
  expect(stored(ana).notifications).not.toContain('chat');
  await ana.post(path);
  await ana.post(path);
  expect(stored(ana).notifications.filter((key) => key === 'chat')).toHaveLength(1);
  expect((await ana.post(`/users/${ana.id}/notifications/nonsense`)).status).toBe(400);
});

describe('a block', () => {
  const relation = (type: number, target: Client) => ({ type, target_user_id: target.id });
  const { Block, Favorite } = UserRelationsType;

  test('applies in both directions and removes favorites', async () => {
    await ana.post('/groups', { name: 'Aces', community_id: 1, sport_id: 2 });
    const shown = async () => [
      (await bo.get(`/players/${ana.id}/sport-profiles`)).body.length,
      (await bo.get(`/groups?user_id=${ana.id}`)).body.groups.length,
    ];
    expect(await shown()).toEqual([1, 1]);
    await ana.post(`/users/${ana.id}/relations`, relation(Favorite, bo));
    await bo.post(`/users/${bo.id}/relations`, relation(Favorite, ana));
    await ana.post(`/users/${ana.id}/relations`, relation(Block, bo));
    const expected = [{ user_id: ana.id, ...relation(Block, bo) }];
    for (const who of [ana, bo]) {
      expect((await who.get(`/users/${who.id}/relations`)).body).toEqual(expected);
      const names = (await who.get('/players?community_ids=1')).body.players.map(
        ({ name }: { name: string }) => name,
      );
      expect(names.toSorted()).toEqual(['Ada', 'Dinh', 'Sam']);
      const other = who === ana ? bo : ana;
      expect((await who.get(`/players/keyword?keyword=${other.id}`)).body.players).toEqual([]);
    }
    const [seen] = (await bo.get(`/players/userIds?user_ids=${ana.id}`)).body.players;
    expect(seen).toMatchObject({
      user_id: ana.id,
      name: 'Ana Silva',
      bio: null,
      community_ids: [],
      last_seen: 0,
    });
    expect(await shown()).toEqual([0, 0]);
  });

  test('can be lifted only by the user who made it', async () => {
    await bo.del(`/users/${bo.id}/relations`, relation(Block, ana));
    expect((await bo.get(`/users/${bo.id}/relations`)).body).toHaveLength(1);
    await ana.del(`/users/${ana.id}/relations`, relation(Block, bo));
    expect((await bo.get(`/users/${bo.id}/relations`)).body).toEqual([]);
    expect((await ana.post(`/users/${ana.id}/relations`, relation(Block, ana))).status).toBe(400);
  });
});

test('players are found without accents, and unchanged ones are not sent again', async () => {
  users.patch(bo.id, { name: 'Đức Nguyễn' });
  const named = async (keyword: string) =>
    (await ana.get(`/players/keyword?keyword=${encodeURIComponent(keyword)}`)).body.players.length;
  expect([await named('nguyen'), await named('DUC'), await named('bo.d'), await named('o.d')]).toEqual([
    1, 1, 1, 0,
  ]);

  const ask = async (more = '') =>
    (await ana.get(`/players/userIds?user_ids=${bo.id}${more}`)).body.players as { basic_hash: string }[];
  const hashes = `&hashes=${(await ask())[0]!.basic_hash}`;
  await bo.post('/pings');
  expect(await ask(hashes)).toEqual([]);
  expect(await ask(`${hashes}&scopes=COUNTS`)).toHaveLength(1);
  await bo.put(`/users/${bo.id}/profile`, { bio: 'New' });
  expect(await ask(hashes)).toHaveLength(1);
});

test('a deleted account is signed out, shows nothing and can be restored', async () => {
  const cy = server.newPerson('Cy', { bio: 'Hello' });
  expect((await cy.del(`/users/${cy.id}`)).status).toBe(204);
  expect((await cy.get(`/users/${cy.id}`)).status).toBe(401);
  const seen = async () => (await ana.get(`/players/userIds?user_ids=${cy.id}`)).body.players[0];
  expect(await seen()).toMatchObject({ name: 'Cy', bio: null, status: UserStatus.Deleting });
  await staff.put(`/users/${cy.id}/status`, { status: UserStatus.Active });
  expect(await seen()).toMatchObject({ bio: 'Hello', status: UserStatus.Active });
  const { to, title } = outbox.first({ kind: 'mail' }, '-id')!;
  expect([to, title]).toEqual([users.get(cy.id)!.email, 'Your account is back']);
});

test('whoever changes an email address, the old one is told, but not of the new one', async () => {
  const di = server.newPerson('Di');
  for (const [by, email] of [
    [di, 'di@gmial.example'],
    [staff, 'di@gmail.example'],
  ] as const) {
    const to = stored(di).email;
    await by.put(`/users/${di.id}`, { email });
    expect(outbox.first({ kind: 'mail' }, '-id')).toMatchObject({
      to,
      title: 'Your email address was changed',
      body: expect.not.stringContaining(email),
    });
  }
});

test("a handle never passes for the app's own", async () => {
  for (const [name, handle] of [
    ['佐藤', /^player\d{5}$/],
    ['Zumaro', /^zumaro2$/],
  ] as const)
    expect(stored(server.newPerson(name)).username).toMatch(handle);
  const eve = server.newPerson('Eve');
  const renamed = await eve.put(`/users/${eve.id}`, { username: 'Support' });
  expect(renamed.body.error_code).toBe('username_taken');
});
