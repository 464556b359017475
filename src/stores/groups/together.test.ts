import {
  DenormalizedGroupScope as Scope,
  GroupType,
  GroupUserStatus as Status,
  GroupVisibility,
} from 'contract';
import { eventually } from '../../../test/app';
import { type Device, openDevice } from '../../../test/devices';
import { type BackEnd, startBackEnd } from '../../../test/server';

const { Admin, Member, Invited, Request, Denied } = Status;
const { Public, Private } = GroupVisibility;
const { Counts, Tags, User, Users } = Scope;
const TENNIS = 2;
const FAILED = 'Something went wrong. Please try again.';

let server: BackEnd;
let hana: Device;
let kim: Device;

beforeAll(async () => {
  server = await startBackEnd();
  hana = await openDevice(server);
  kim = await openDevice(server);
});
afterAll(async () => {
  await Promise.all([hana.close(), kim.close()]);
  await server.stop();
});
beforeEach(async () => {
  await server.dev('PUT', 'faults', []);
  for (const { shownMessages } of [hana, kim]) shownMessages.length = 0;
});

/** Creates a tennis club owned by Hana. */
async function found(settings: object = {}) {
  const draft = hana.services.groups.resetNewGroup(GroupType.Standard);
  const usual = { name: 'Net Gains', communityId: 4, sportId: TENNIS, enableAutoApproval: false };
  Object.assign(draft, { ...usual, ...settings });
  await hana.services.groups.group.saveGroup(draft.id);
  return draft;
}

const clubOf = ({ states }: Device, id: number) => states.groups.getByGroupId(id);
const ownStatus = (device: Device, id: number) => clubOf(device, id)?.userStatus ?? null;
const change = ({ services }: Device, club: number, user: Device, status: Status) =>
  services.groups.groupUser.changeGroupUserStatus(club, user.userId, status);
const join = ({ services }: Device, refCode: string) => services.groups.join({ refCode }, {}, () => {});
const openMembers = ({ services }: Device, id: number) =>
  services.groups.group.loadGroupById(id, [Users, Counts]);

test('a created club replaces its draft, and its admin approves a join request', async () => {
  const { id, refCode } = await found();
  expect(id).toBeGreaterThan(0);
  expect([clubOf(hana, id)?.userStatus, clubOf(hana, -1)?.id]).toEqual([Admin, -1]);

  await join(kim, ` ${refCode.toLowerCase()} `);
  expect(ownStatus(kim, id)).toBe(Request);
  expect(kim.states.groups.pendingGroups.map((club) => club.id)).toContain(id);
  await openMembers(hana, id);
  const club = clubOf(hana, id)!;
  expect([club.badgeCount.map(({ userId }) => userId), club.counts.newRequests]).toEqual([[kim.userId], 1]);

  await change(hana, id, kim, Member);
  expect([club.badgeCount, club.counts.newRequests]).toEqual([[], 0]);
  await eventually(() => ownStatus(kim, id) === Member);
  await eventually(() => clubOf(kim, id)!.counts.members === 2);
});

test('an invitation can be declined or accepted, and a user who declined can still request to join', async () => {
  const { id } = await found({ visibility: Private });
  await change(hana, id, kim, Invited);
  await eventually(() => ownStatus(kim, id) === Invited);
  expect(clubOf(kim, id)).toMatchObject({ name: 'Net Gains', isUserAccessible: true });
  await change(kim, id, kim, Denied);
  expect(ownStatus(kim, id)).toBe(Denied);

  await change(hana, id, kim, Invited);
  await eventually(() => ownStatus(kim, id) === Invited);
  await kim.services.groups.join({ id }, {}, () => {});
  expect(ownStatus(kim, id)).toBe(Member);
  await eventually(() => clubOf(hana, id)!.getMembership(kim.userId)?.status === Member);
});

test('leaving a public club keeps it cached, leaving a private one does not', async () => {
  for (const visibility of [Public, Private]) {
    const { id } = await found({ visibility });
    await change(hana, id, kim, Invited);
    await eventually(() => ownStatus(kim, id) === Invited);
    await change(kim, id, kim, Member);
    await kim.services.groups.groupUser.deleteGroupUser(id, kim.userId);
    expect([ownStatus(kim, id), clubOf(kim, id) !== undefined]).toEqual([null, visibility === Public]);
    await openMembers(hana, id);
    expect(clubOf(hana, id)!.members.map(({ userId }) => userId)).toEqual([hana.userId]);
  }
});

test.each([Public, Private])(
  'a removed member loses access to the club, even if the live update is lost (%i)',
  async (visibility) => {
    const ids = [await found({ visibility }), await found({ visibility })].map(({ id }) => id);
    for (const id of ids) {
      await change(hana, id, kim, Invited);
      await eventually(() => ownStatus(kim, id) === Invited);
      await change(kim, id, kim, Member);
      await eventually(() => clubOf(hana, id)!.getMembership(kim.userId)?.status === Member);
    }
    const [told, missed] = ids as [number, number];
    await hana.services.groups.groupUser.deleteGroupUser(told, kim.userId);
    await eventually(() => ownStatus(kim, told) === null);

    await kim.services.groups.loadUserGroups([Tags, Counts, User]);
    await kim.states.app.mqttGateway.disconnect();
    await hana.services.groups.groupUser.deleteGroupUser(missed, kim.userId);
    expect(ownStatus(kim, missed)).toBe(Member);
    await kim.services.groups.loadUserGroups([Tags, Counts, User]);
    await eventually(() => ownStatus(kim, missed) === null);
    expect(clubOf(kim, missed) !== undefined).toBe(visibility === Public);
    expect(kim.states.groups.joinedGroups.some(({ id }) => ids.includes(id))).toBe(false);
    await kim.services.app.initMQTTGateway();
    await eventually(() => kim.states.app.mqttStatus === 'connected');
  },
);

test("a private club's code allows only a join request, and invalid codes allow nothing", async () => {
  const { id, refCode } = await found({ visibility: Private });
  expect((await kim.services.groups.group.loadGroupById(id)).model).toMatchObject({
    name: 'Net Gains',
    refCode: '',
  });
  expect(clubOf(kim, id)).toBeUndefined();
  for (const odd of ['a/b?c', '../1', '%', 'CLB#1', 'Đội 1'])
    expect((await kim.services.groups.loadGroupByRefCode(odd)).model).toBeUndefined();
  await join(kim, refCode);
  expect(ownStatus(kim, id)).toBe(Request);
  await openMembers(kim, id);
  expect(clubOf(kim, id)!.members.map(({ userId }) => userId)).toEqual([hana.userId]);
});

test('a refused change is rolled back and shows an error', async () => {
  const club = await found();
  const { id } = club;
  await join(kim, club.refCode);
  await openMembers(hana, id);
  const { groups } = hana.services;
  const state = () => [
    club.getMembership(kim.userId)!.status,
    club.counts.newRequests,
    club.user!.isPinned,
    club.visibility,
    club.description,
    club.name,
    club.paymentInfo,
    club.tags.length,
  ];
  const before = state();
  const refused: [string, () => unknown][] = [
    ['PUT /groups/*/users/*', () => change(hana, id, kim, Member)],
    ['PUT /groups/*/users/*', () => groups.groupUser.onTogglePin(id, hana.userId)],
    ['PUT /groups/*', () => groups.updateVisibility(id, Private)],
    ['PUT /groups/*', () => groups.updateDescription(id, 'Come and play')],
    ['PUT /groups/*/payment-info', () => groups.updatePaymentInfo(id, 'Cash')],
    ['POST /groups/*/tags', () => groups.groupTag.createGroupTag(id, crypto.randomUUID(), 'Team A', 1, 1)],
    // A page changes the cached club before saving it.
    ['PUT /groups/*', () => ((club.name = 'Other'), groups.group.saveGroup(id))],
  ];
  for (const [call, act] of refused) {
    const [method, path] = call.split(' ');
    await server.dev('PUT', 'faults', [{ method, path, status: 500 }]);
    await act();
    await eventually(() => String(state()) === String(before) && hana.shownMessages.length > 0);
    expect(hana.shownMessages.splice(0)).toEqual([FAILED]);
  }
});

test('tags are assigned unless refused, kept in order and removed', async () => {
  const { id, refCode } = await found({ enableAutoApproval: true });
  await join(kim, refCode);
  expect(ownStatus(kim, id)).toBe(Member);
  const { group, groupTag } = hana.services.groups;
  const [first, second] = [crypto.randomUUID(), crypto.randomUUID()];
  await groupTag.createGroupTag(id, first, 'Beginners', 1, 1);
  await groupTag.createGroupTag(id, second, 'Team A', 1, 1);
  const club = clubOf(hana, id)!;
  const give = () =>
    groupTag.upsertGroupTagUser(id, first, kim.userId, Math.floor(Date.now() / 1000) + 86400);
  await server.dev('PUT', 'faults', [{ path: '/groups/*/tags/*/users/*', status: 500, times: 1 }]);
  await give();
  expect(club.tags.flatMap(({ users }) => users)).toEqual([]);
  await give();
  expect(club.tags.map(({ tag }) => tag)).toEqual(['Team A', 'Beginners']);
  expect(club.tags[1]!.users[0]).toMatchObject({ userId: kim.userId, willBeExpiredInAWeek: true });
  await group.updateOrderGroupTags(id, club.tags.toReversed());

  await eventually(
    () =>
      clubOf(kim, id)!
        .tags.map(({ tag }) => tag)
        .join() === 'Beginners,Team A',
  );
  await eventually(() => clubOf(kim, id)!.userTagsMap.get(kim.userId)?.join() === first);
  await groupTag.deleteGroupTagUser(id, first, kim.userId);
  await groupTag.deleteGroupTag(id, second);
  await eventually(() => clubOf(kim, id)!.tags.length === 1 && clubOf(kim, id)!.userTagsMap.size === 0);
});

test("home loads only changed clubs, and a deleted club's pages close", async () => {
  const [kept, gone] = [await found(), await found()];
  const home = [Tags, Counts, Scope.CoverMedia, Scope.NextActivity, User];
  await hana.services.groups.loadUserGroups(home);
  const sizes: number[] = [];
  hana.networkFaults = async (send) => {
    const reply = await send();
    sizes.push((await reply.clone().json()).groups.length);
    return reply;
  };
  await hana.services.groups.loadUserGroups(home);
  expect(sizes).toEqual([0]);
  hana.networkFaults = (send) => send();

  const deleted = gone.id;
  await hana.services.groups.group.deleteGroup(deleted);
  expect([clubOf(hana, deleted), clubOf(hana, kept.id)]).toEqual([undefined, kept]);
});

test('a community counts its clubs', async () => {
  const clubs = async () => (await kim.services.community.getFeatures(4)).model?.metrics.groupsCount;
  const before = await clubs();
  await found();
  expect(await clubs()).toBe(before! + 1);
  await server.dev('PUT', 'faults', [{ path: '/communities/*', status: 502 }]);
  expect(await clubs()).toBeUndefined();
});

test("a club's activities bring cached meets up to date whose live updates were lost", async () => {
  const { id } = await found();
  const start = Math.floor(Date.now() / 1000) + 86_400;
  const { meets } = hana.services;
  const draft = Object.assign(meets.generateNewMeet(), {
    startDateTime: start,
    numPlayers: 4,
    autoApproval: true,
  });
  draft.parseJson({ groups: [{ groupId: id, groupTagIds: [] }] });
  const meet = (await meets.meet.saveMeet(draft)).body;
  await kim.services.meets.loadMeetById(meet.id);
  await kim.services.meets.participant.status.onJoin({ id: meet.id }, null, { force: true });
  await kim.states.app.mqttGateway.disconnect();
  const held = hana.states.meets.getByMeetId(meet.id)!;
  await meets.meet.saveMeet(
    Object.assign(meets.generateNewMeet().parseJson(held.toJSON()), { startDateTime: start + 3600 }),
    true,
  );

  await kim.services.groups.group.loadGroupActivities(id, start);
  await eventually(() => kim.states.meets.getUserMeet(meet.id)?.startDateTime === start + 3600);
});
