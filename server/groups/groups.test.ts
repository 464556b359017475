import {
  GroupType,
  GroupUserStatus as Status,
  GroupVisibility,
  UserPermissions,
  UserRelationsType,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { notices } from '../core/live/notify.ts';
import { people } from '../permissionTable.ts';
import { startServer, type Client } from '../testing.ts';

const { Admin, Member, Invited, Request, Denied } = Status;
const { Private } = GroupVisibility;
const TENNIS = 2;
const CLUB = { name: 'Net Gains', community_id: 1, sport_id: TENNIS, enable_auto_approval: false };
const HOME = 'scopes=TAGS,COUNTS,COVER_MEDIA,NEXT_ACTIVITY,USER,HASH';

let server: Awaited<ReturnType<typeof startServer>>;
let ana: Client;
let bo: Client;
let cy: Client;

beforeAll(async () => {
  server = await startServer();
});
afterAll(() => server.close());
beforeEach(() => {
  [ana, bo, cy] = ['Ana', 'Bo', 'Cy'].map((name) => server.newPerson(name)) as [Client, Client, Client];
});

/** Creates a club as Ana. */
const found = async (settings: object = {}) => (await ana.post('/groups', { ...CLUB, ...settings })).body;
const put = async (by: Client, club: number, whom: Client, status: Status, more: object = {}) => {
  const reply = await by.put(`/groups/${club}/users/${whom.id}`, { status, ...more });
  return reply.status === 200 ? reply.body.status : reply.status;
};
const told = (who: Client) => notices.where({ user_id: who.id }).map(({ title }) => title);

test('a new club has its founder as admin, a code, a handle and an access link', async () => {
  const club = await found();
  expect(club).toMatchObject({ user: { status: Admin }, counts: { members: 1 }, slug: expect.any(String) });
  expect(club.ref_code).toMatch(/^[B-Z][B-Z2-9]{4}$/);
  expect((await found()).slug).not.toBe(club.slug);
  for (const wrong of [{ name: ' ' }, { sport_level_id: 1 }, { community_id: 0 }, { sport_id: null }])
    expect((await ana.post('/groups', { ...CLUB, ...wrong })).status).toBe(400);
  expect((await ana.post('/groups', { ...CLUB, type: 2 })).status).toBe(403);
});

test.each([
  // The club's settings, and the result of a join request or of setting one's own status to Member.
  [{ enable_auto_approval: true }, Member],
  [{}, Request],
  [{ visibility: Private, enable_auto_approval: true }, 403],
])('joining a club with %j results in %i', async (settings, status) => {
  const { id } = await found(settings);
  expect(await put(bo, id, bo, Request)).toBe(status);
  expect(await put(cy, id, cy, Member)).toBe(status);
  expect(await put(cy, id, cy, Admin)).toBe(403);
  expect(told(ana).toSorted()).toEqual(
    status === Request ? ['Bo wants to join Net Gains', 'Cy wants to join Net Gains'] : [],
  );
});

test('anybody can follow an external club, whose staff answer no requests', async () => {
  const staff = server.newPerson('Sofia', { permissions: [UserPermissions.ManageExternalClub] });
  const { id } = (await staff.post('/groups', { ...CLUB, type: GroupType.External })).body;
  expect(await put(bo, id, bo, Request)).toBe(Member);
});

test("asking again to join changes nothing for a club's own people", async () => {
  const { id } = await found();
  await put(bo, id, bo, Request);
  await put(ana, id, bo, Member);
  expect(await put(bo, id, bo, Request)).toBe(Member);
  await put(ana, id, bo, Admin);
  expect(await put(bo, id, bo, Request)).toBe(Admin);
});

test('admins decide on join requests, and both sides are notified', async () => {
  const { id } = await found();
  await put(bo, id, bo, Request);
  expect(told(ana)).toEqual(['Bo wants to join Net Gains']);
  expect(await put(cy, id, bo, Member)).toBe(403);
  expect(await put(ana, id, bo, Member)).toBe(Member);
  expect(told(bo)).toEqual(["You're in Net Gains"]);
  // Members handle requests only if the club's gate type allows it.
  await put(cy, id, cy, Request);
  expect(await put(bo, id, cy, Member)).toBe(403);
  await ana.put(`/groups/${id}`, { gate_type: 2 });
  expect(await put(bo, id, cy, Admin)).toBe(403);
  expect(await put(bo, id, cy, Member)).toBe(Member);
  expect((await bo.del(`/groups/${id}/users/${cy.id}`)).status).toBe(403);
  expect(await put(bo, id, ana, Member)).toBe(403);
  const di = server.newPerson('Di');
  await put(di, id, di, Request);
  for (const handler of [ana, bo]) expect(told(handler)).toContain('Di wants to join Net Gains');
  expect(await put(ana, id, di, Invited)).toBe(Member);
});

test('open requests are accepted once the club lets everybody in, except of those removed or blocked', async () => {
  const [asks, removed, blocked] = people(server, 'Asks', 'Removed', 'Blocked');
  const { id } = await found();
  for (const person of [asks, removed, blocked]) await put(person, id, person, Request);
  await put(ana, id, removed, Member);
  await ana.del(`/groups/${id}/users/${removed.id}`);
  await put(removed, id, removed, Request);
  await ana.post(`/users/${ana.id}/relations`, { type: UserRelationsType.Block, target_user_id: blocked.id });
  await ana.put(`/groups/${id}`, { enable_auto_approval: true });
  const { body } = await ana.get(`/groups/${id}/users/status`);
  expect([body[Member], body[Request]?.toSorted()]).toEqual([[asks.id], [removed.id, blocked.id].toSorted()]);
  expect(told(asks)).toEqual(["You're in Net Gains"]);
});

test('a request that one admin accepts and another declines at the same time makes a member', async () => {
  const { id } = await found();
  for (const who of [bo, cy]) await put(who, id, who, Request);
  await put(ana, id, bo, Admin);
  await put(bo, id, cy, Member);
  const decline = async (seen: Status) =>
    (await ana.del(`/groups/${id}/users/${cy.id}`, { status: seen })).status;
  expect(await decline(Request)).toBe(409);
  expect((await ana.get(`/groups/${id}/users/${cy.id}`)).body.status).toBe(Member);
  expect([await decline(Member), await decline(Request)]).toEqual([204, 400]);
});

test('an invitation never demotes, and nobody becomes a member without consent', async () => {
  const { id } = await found({ visibility: Private });
  expect(await put(ana, id, bo, Member)).toBe(Invited);
  expect(await put(ana, id, bo, Admin)).toBe(Invited);
  expect(told(bo)).toEqual(['Ana invited you to Net Gains']);
  expect(await put(bo, id, bo, Denied)).toBe(Denied);
  expect(await put(bo, id, bo, Request)).toBe(Request);
  await bo.del(`/groups/${id}/users/${bo.id}`);
  expect(await put(bo, id, bo, Request)).toBe(403);
  await put(ana, id, bo, Invited);
  expect(await put(bo, id, bo, Request)).toBe(Member);
  expect(await put(ana, id, bo, Invited)).toBe(Member);
  expect(await put(ana, id, bo, Admin)).toBe(Admin);
  expect(await put(ana, id, bo, Invited)).toBe(Admin);

  await cy.post(`/users/${cy.id}/relations`, { type: -1, target_user_id: ana.id });
  expect(await put(ana, id, cy, Invited)).toBe(403);
});

test('a club keeps at least one admin, who cannot be muted', async () => {
  const { id } = await found({ enable_auto_approval: true });
  await put(bo, id, bo, Request);
  expect(await put(ana, id, ana, Member)).toBe(409);
  expect((await ana.del(`/groups/${id}/users/${ana.id}`)).body.error_code).toBe('last_admin');
  await put(ana, id, bo, Admin);
  expect((await ana.put(`/groups/${id}/users/${bo.id}`, { is_mute: true })).body.is_mute).toBe(false);
  expect((await ana.del(`/groups/${id}/users/${ana.id}`)).status).toBe(204);
  expect((await ana.del(`/groups/${id}/users/${ana.id}`)).body.error_code).toBe('user_not_part_of_group');

  await put(cy, id, cy, Request);
  const staff = server.newPerson('Sofia', { permissions: [UserPermissions.ManageUsers] });
  await staff.put(`/users/${bo.id}/status`, { status: 4 });
  expect((await cy.get(`/groups/${id}?scopes=USER,ADMINS`)).body).toMatchObject({
    user: { status: Admin },
    admins: [{ user_id: cy.id }],
  });
});

test('a club whose only member has closed the account is run by who comes next', async () => {
  const { id } = await found();
  for (const guest of [bo, cy]) await put(ana, id, guest, Invited);
  await ana.del(`/users/${ana.id}`);
  expect([await put(bo, id, bo, Member), await put(cy, id, cy, Member)]).toEqual([Admin, Member]);
  expect(told(bo)).toContain('You now run Net Gains');
  // Ana still counts as an admin, in case she comes back.
  expect(await put(bo, id, bo, Member)).toBe(409);
});

test('a private club shows strangers its public fields, invitees the front page, and members everything', async () => {
  const { id, ref_code, access_token } = await found({ visibility: Private, name: 'Hideout' });
  await ana.put(`/groups/${id}/payment-info`, { payment_info: 'Bank 123' });
  const page = `/groups/${id}?scopes=USERS,TAGS,USER`;
  const closed = await bo.get(page);
  expect([closed.status, closed.body]).toEqual([
    403,
    {
      error_code: 'not_authorized',
      not_authorized: true,
      id,
      name: 'Hideout',
      visibility: Private,
      sport_id: TENNIS,
      community_id: 1,
      image_url: null,
    },
  ]);
  expect((await bo.get('/groups?keyword=hide')).body.groups).toEqual([]);
  expect((await bo.get(`/groups/by-ids?ids=${id}`)).body.groups).toEqual([]);

  for (const community of [1, 4]) {
    const found = await bo.get(`/groups?keyword=${ref_code}&community_ids=${community}`);
    expect(found.body.groups).toMatchObject([{ id }]);
  }
  const byCode = (await bo.get(`/groups/by-code/${ref_code.toLowerCase()}`)).body;
  expect(byCode).toMatchObject({ name: 'Hideout', user: null, payment_info: null });
  expect(byCode.access_token).not.toBe(access_token);
  expect((await bo.get(`${page}&access_token=${byCode.access_token}`)).status).toBe(403);
  expect(await put(cy, id, cy, Request, { access_token: byCode.access_token })).toBe(403);
  expect(await put(bo, id, bo, Request, { access_token: byCode.access_token })).toBe(Request);
  expect((await bo.get(page)).body.users.map((user: { user_id: number }) => user.user_id)).toEqual([
    ana.id,
    bo.id,
  ]);
  expect((await bo.get(`/groups/${id}/activities`)).status).toBe(403);

  const opened = (await cy.get(`${page}&access_token=${access_token}`)).body;
  expect([opened.access_token, opened.users.length]).toEqual([access_token, 1]);
  // Live reloads don't send the token. Renewing it revokes the access.
  expect((await cy.get(page)).status).toBe(200);
  await ana.put(`/groups/${id}/access_token`);
  expect((await cy.get(page)).status).toBe(403);

  await put(ana, id, bo, Member);
  expect((await bo.get(page)).body).toMatchObject({ payment_info: 'Bank 123', user: { status: Member } });
});

test('the previous link of a renamed club still leads to it, and to no other', async () => {
  const [{ id, slug }, other] = [await found(), await found()];
  const rename = async (club: number, wanted: string) =>
    (await ana.put(`/groups/${club}`, { slug: wanted })).status;
  const holder = async (wanted: string) => (await ana.get(`/slugs/${wanted}`)).body.group_id;
  expect([await rename(id, 'second'), await rename(other.id, slug)]).toEqual([200, 409]);
  expect([await holder(slug), await holder('second')]).toEqual([id, id]);
  expect([await rename(id, slug), await rename(other.id, 'second')]).toEqual([200, 409]);
  // Nobody can keep any number of them.
  expect([await rename(id, 'third'), await rename(other.id, 'second')]).toEqual([200, 200]);
  await ana.del(`/groups/${id}`);
  expect(await rename(other.id, slug)).toBe(200);
});

test('only admins change settings, and dependent settings stay consistent', async () => {
  const { id, slug } = await found();
  await put(bo, id, bo, Request);
  await put(ana, id, bo, Member);
  const changes = ['', '/payment-info', '/avatar', '/access_token'].map((end) =>
    bo.put(`/groups/${id}${end}`),
  );
  const others = [bo.post(`/groups/${id}/tags`), bo.get(`/groups/${id}/access`), bo.del(`/groups/${id}`)];
  for (const { status } of await Promise.all([...changes, ...others])) expect(status).toBe(403);

  const saved = await ana.put(`/groups/${id}`, {
    visibility: Private,
    enable_auto_approval: true,
    description: null,
  });
  expect(saved.body).toMatchObject({ enable_auto_approval: false, name: 'Net Gains', description: null });
  const other = await found();
  expect((await ana.put(`/groups/${id}`, { slug: other.slug.toUpperCase() })).body.error_code).toBe(
    'slug_taken',
  );
  expect((await ana.put(`/groups/${id}`, { slug: 'a b' })).status).toBe(400);
  expect((await ana.put(`/groups/${id}`, { slug })).status).toBe(200);
});

test('tags expire, only members learn who has them, and hidden ones are visible to their holders', async () => {
  const { id } = await found({ enable_auto_approval: true });
  await put(bo, id, bo, Request);
  await put(cy, id, cy, Request);
  const [open, hidden] = [crypto.randomUUID(), crypto.randomUUID()];
  const tags = async (who: Client) =>
    (await who.get(`/groups/${id}?scopes=TAGS`)).body.tags.map(
      (tag: { tag: string; users: { user_id: number }[] }) =>
        `${tag.tag} ${tag.users.map(({ user_id }) => user_id)}`,
    );
  await ana.post(`/groups/${id}/tags`, {
    id: open,
    tag: 'Coaches',
    user_ids: `${bo.id},${server.newPerson('X').id}`,
  });
  await ana.post(`/groups/${id}/tags`, { id: hidden, tag: 'Late payers', visibility: 2, order: 1 });
  await ana.post(`/groups/${id}/tags`, { id: hidden, tag: 'Twice' });
  expect((await ana.post(`/groups/${id}/tags`, { id: crypto.randomUUID(), tag: ' coaches' })).status).toBe(
    400,
  );
  const soon = clock.now() + 100;
  await ana.put(`/groups/${id}/tags/${hidden}/users/${cy.id}`, { expired_at: soon });
  expect(await tags(ana)).toEqual([`Late payers ${cy.id}`, `Coaches ${bo.id}`]);
  expect([await tags(bo), await tags(cy)]).toEqual([[`Coaches ${bo.id}`], await tags(ana)]);
  expect(await tags(server.newPerson('Outsider'))).toEqual(['Coaches ']);
  expect((await ana.put(`/groups/${id}/tags/update/order`, { tag_ids: `${open},${hidden}` })).status).toBe(
    200,
  );

  await clock.restoreAfter(async () => {
    clock.set((soon + 1) * 1000);
    expect([await tags(ana), await tags(cy)]).toEqual([
      [`Coaches ${bo.id}`, 'Late payers '],
      [`Coaches ${bo.id}`],
    ]);
  });
  await ana.del(`/groups/${id}/users/${bo.id}`);
  expect(await tags(cy)).toEqual(['Coaches ', `Late payers ${cy.id}`]);
});

test('the club list returns only changed and removed clubs', async () => {
  const clubs = [];
  for (const settings of [{}, { visibility: Private }, {}, {}]) clubs.push(await found(settings));
  const [left, shut, gone, same] = clubs.map(({ id }) => id as number);
  for (const { id } of clubs) {
    await put(ana, id, bo, Invited);
    await put(bo, id, bo, Member);
  }
  const home = async (hashes = '') =>
    (await bo.get(`/groups?user_id=${bo.id}&${HOME}&hashes=${hashes}`)).body.groups as Record<string, any>[];
  const hashes = (await home()).map(({ hash }) => hash).join();
  expect(await home(hashes)).toEqual([]);

  await ana.del(`/groups/${left}/users/${bo.id}`);
  await ana.del(`/groups/${shut}/users/${bo.id}`);
  await ana.del(`/groups/${gone}`);
  const news = await home(hashes);
  expect(news).toHaveLength(3);
  expect(news).toEqual(
    expect.arrayContaining([
      expect.objectContaining({ id: left, user: null }),
      { id: shut, deleted_at: expect.any(Number) },
      { id: gone, deleted_at: expect.any(Number) },
    ]),
  );
  await bo.put(`/groups/${same}/users/${bo.id}`, { is_pinned: 1 });
  expect((await home(hashes)).find(({ id }) => id === same)).toMatchObject({ user: { is_pinned: true } });
  // Other users don't see the setting.
  const { users } = (await ana.get(`/groups/${same}?scopes=USERS`)).body;
  expect(users.map((user: { is_pinned: boolean }) => user.is_pinned)).toEqual([false, false]);
});

test('a rolled-back change is never visible to others', async () => {
  const { id } = await found({ enable_auto_approval: true });
  const countPeople = async () => (await ana.get(`/groups/${id}?scopes=USERS`)).body.users.length;
  expect(await countPeople()).toBe(1);
  // The last admin cannot leave: the request is rolled back after it has started to write.
  await Promise.all([
    put(bo, id, bo, Request),
    ana.del(`/groups/${id}/users/${ana.id}`),
    put(cy, id, cy, Request),
  ]);
  expect(await countPeople()).toBe(3);
});
