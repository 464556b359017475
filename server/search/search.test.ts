import {
  CoachStatus,
  MeetPrivacy,
  SearchReferenceType,
  UserPermissions,
  UserRelationsType,
} from '../../contract/index.ts';
import { newCompetition } from '../competitions/testing.ts';
import { clock } from '../core/clock.ts';
import { newMeet } from '../meets/testing.ts';
import { startServer, type Client } from '../testing.ts';

const { Coach, Community, Competition, Group, Meet, Player } = SearchReferenceType;
const BADMINTON = 1;
const TENNIS = 2;
const ICE_HOCKEY = 21;
const HANOI = 2;

let server: Awaited<ReturnType<typeof startServer>>;
let ana: Client;
let bo: Client;
beforeAll(async () => {
  server = await startServer();
  [ana, bo] = [server.newPerson('Ana'), server.newPerson('Bo Nguyễn Đức')];
});
afterAll(() => server.close());

const find = async (who: Client, q: string, more = '') =>
  (await who.get(`/search?q=${encodeURIComponent(q)}${more}`)).body.map(
    ({ reference_type, reference_id }: { reference_type: number; reference_id: unknown }) => [
      reference_type,
      reference_id,
    ],
  );

test('search ignores accents, case and word order, and finds a new name at once', async () => {
  for (const text of ['nguyen', 'DUC bo', 'uye']) expect(await find(ana, text)).toEqual([[Player, bo.id]]);
  expect([await find(ana, 'nguyen ana'), await find(ana, ' % ')]).toEqual([[], []]);
  expect(await find(ana, 'saigon')).toEqual([[Community, 1]]);
  await bo.put(`/users/${bo.id}/profile`, { name: 'Bo Saigon' });
  expect(await find(ana, 'saigon')).toEqual([
    [Community, 1],
    [Player, bo.id],
  ]);
  const [{ data }] = (await ana.get('/search?q=saigon')).body;
  expect(data).toEqual({ players_count: 2, groups_count: 0 });
});

test('a player is found by id, and a closed account by the staff who manage users', async () => {
  const staff = server.newPerson('Sam', { permissions: [UserPermissions.ManageUsers] });
  const cy = server.newPerson('Cy Quitter');
  expect(await find(ana, `${cy.id}`)).toEqual([[Player, cy.id]]);
  await cy.del(`/users/${cy.id}`);
  for (const text of ['quitter', `${cy.id}`])
    expect([await find(ana, text), await find(staff, text)]).toEqual([[], [[Player, cy.id]]]);
});

test("results rank the viewer's community first, then upcoming activities", async () => {
  const later = await newMeet(ana, { name: 'Ladder', start_datetime: clock.now() + 9 * 86400 });
  const soon = await newMeet(ana, { name: 'Evening ladder' });
  const played = await newMeet(ana, { name: 'Ladder', start_datetime: clock.now() + 60, duration: 60 });
  const far = await newMeet(ana, { name: 'Ladder', community_id: HANOI });
  clock.set(clock.nowMs() + 600_000);
  const inOrder = [soon, later, played, far].map(({ id }) => [Meet, id]);
  expect(await find(ana, 'ladder')).toEqual(inOrder);
  expect((await find(ana, 'ladder', `&cid=${HANOI}&type=${Meet}`))[0]).toEqual([Meet, far.id]);
  expect(await find(ana, 'ladder', `&type=${Group}`)).toEqual([]);
  expect(await find(ana, soon.reference_code.toLowerCase())).toEqual([[Meet, soon.id]]);
  await ana.del(`/meets/${soon.id}`);
  expect(await find(ana, 'ladder')).toHaveLength(3);
});

test('what a community offers in a sport is found after what has the words in its name', async () => {
  const coach = (await ana.post('/coaches', { sport_id: TENNIS })).body;
  await ana.put(`/coaches/${coach.id}`, { status: CoachStatus.Active });
  expect(await find(bo, 'tennis', `&type=${Coach}`)).toEqual([[Coach, `${ana.id}-${TENNIS}`]]);

  const add = async (name: string, community_id = 1) => {
    const about = { name, community_id, sport_id: BADMINTON };
    return [
      [Group, (await ana.post('/groups', about)).body.id],
      [Meet, (await newMeet(ana, about)).id],
      [Competition, (await newCompetition(ana, { draw_format: 1 }, about)).id],
    ];
  };
  const far = { name: 'Badminton far away', community_id: HANOI, sport_id: BADMINTON };
  for (let count = 0; count < 8; count++) await ana.post('/groups', far);
  await add('Aces', HANOI);
  const named = await add('Badminton with Long');
  const others = await add('Aces');
  const inOrder = named.flatMap((found, index) => [found, others[index]]);
  for (const text of ['badminton', 'Badm'])
    expect((await find(bo, text)).slice(0, inOrder.length)).toEqual(inOrder);
  expect(await find(bo, 'cầu lông')).toHaveLength(inOrder.length);
  expect(await find(bo, 'long')).toEqual(named);

  const { id } = (await ana.post('/groups', { name: 'Pucks', community_id: 1, sport_id: ICE_HOCKEY })).body;
  expect(await find(bo, 'hockey')).toEqual([[Group, id]]);
});

test('search omits what the viewer has no access to', async () => {
  const club = { name: 'Secret smash', community_id: 1, sport_id: TENNIS, visibility: 2 };
  const { id } = (await ana.post('/groups', club)).body;
  const meet = await newMeet(ana, { name: 'Secret smash', privacy: MeetPrivacy.Private });
  expect([await find(bo, 'secret'), await find(ana, 'secret')]).toEqual([
    [],
    [
      [Group, id],
      [Meet, meet.id],
    ],
  ]);
  await newCompetition(ana, { draw_format: 1 }, { name: 'Secret cup', privacy: 2 });
  const open = await newCompetition(ana, { draw_format: 1 }, { name: 'Open cup' });
  expect([await find(bo, 'cup'), (await find(ana, 'cup')).length]).toEqual([[[Competition, open.id]], 2]);
  const [found] = (await ana.get('/search?q=secret')).body;
  expect(found).toMatchObject({ is_private: true, access_token: expect.any(String) });

  const coach = (await bo.post('/coaches', { sport_id: TENNIS })).body;
  const coaching = () => find(ana, 'saigon', `&type=${Coach}`);
  expect(await coaching()).toEqual([]);
  await bo.put(`/coaches/${coach.id}`, { status: CoachStatus.Active });
  expect(await coaching()).toEqual([[Coach, `${bo.id}-${TENNIS}`]]);
  await bo.post(`/users/${bo.id}/relations`, { type: UserRelationsType.Block, target_user_id: ana.id });
  expect([await coaching(), await find(ana, 'saigon', `&type=${Player}`)]).toEqual([[], []]);
});

test("hundreds of equal names are paginated, the viewer's community first", async () => {
  for (let count = 0; count < 320; count++) server.newPerson(`Minh ${count}`, { last_seen: count }, HANOI);
  const local = server.newPerson('Minh Local', { last_seen: 1000 });
  for (const text of ['minh', 'mi']) {
    const found = await find(ana, text, `&type=${Player}`);
    expect([found[0], found.length]).toEqual([[Player, local.id], 50]);
  }
  const names = async (query: string) =>
    (await ana.get(`/players/keyword?${query}`)).body.players.map(({ name }: { name: string }) => name);
  expect(await names('keyword=minh&skip=1&limit=2')).toEqual(['Minh 319', 'Minh 318']);
  expect(await names(`keyword=minh&community_ids=1`)).toEqual(['Minh Local']);
});
