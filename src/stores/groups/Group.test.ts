/*
 * Tests how a club merges partial responses and what it derives for the signed-in user. Most tests
 * build a club from a small record, feed it further replies and check which parts were replaced,
 * kept or dropped. Hashes decide whether a part is merged, and the user's own membership decides
 * permissions, visible tags and the share link. Each test gets a new app, so relations and
 * permissions set on the user do not carry over.
 */
import {
  DenormalizedGroupScope as Scope,
  GroupCreateMeetPermission,
  GroupGateType,
  GroupType,
  GroupUserStatus as Status,
  UserPermissions,
  UserRelationsType,
  UserStatus,
} from 'contract';
import { autorun, runInAction } from 'mobx';
import { type App, ME, openApp } from '../../../test/openApp';
import { UserRelation } from '../user/UserRelation';
import { Group } from './Group';

const { Admin, Member, Invited, Request, Denied } = Status;
const member = (user_id: number, status: Status = Member) => ({ user_id, status, is_pinned: false });

let app: App;
const club = (record: object = {}) => new Group(app.states, { id: 9, name: 'Net Gains', ...record });
const ids = ({ users }: Group) => users.map(({ userId }) => userId);

beforeEach(() => {
  app = openApp();
});

test('a part is merged only when its hash has changed', () => {
  const held = club({ users: [member(3), member(4)], hashes: { [Scope.Users]: 'a' } });
  const [first] = held.users;
  // The hash is still "a", so the new member list is ignored while the name, which has no hash of
  // its own, is merged.
  held.parseJson({ name: 'Renamed', users: [member(5)], hashes: { [Scope.Users]: 'a' } });
  expect([held.name, ids(held), held.users[0] === first]).toEqual(['Renamed', [3, 4], true]);
  // With hash "b" the list is replaced, but member 3 keeps the same object, so code holding it
  // sees the new status.
  held.parseJson({ users: [member(3, Admin), member(5)], hashes: { [Scope.Users]: 'b' } });
  expect([ids(held), held.users[0] === first, first!.isAdmin]).toEqual([[3, 5], true, true]);
});

test("the user's own membership and the admins are added to and removed from the member list", () => {
  const held = club({
    users: [member(3, Admin), member(4, Admin), member(5)],
    hashes: { [Scope.Users]: 'a' },
  });
  // Admin 3 is missing from the new admins and is dropped, 6 and the user are added, and 5 stays
  // because a plain member says nothing about the admin list. These edits clear the list's hash.
  held.parseJson({ admins: [member(4, Admin), member(6, Admin)], user: member(ME) });
  expect([ids(held).sort(), held.userStatus]).toEqual([[4, 5, 6, ME], Member]);
  // The list no longer matches its hash.
  held.parseJson({ users: [member(3)], hashes: { [Scope.Users]: 'a' } });
  expect(ids(held)).toEqual([3]);
  held.parseJson({ user: member(ME, Admin) });
  // Null means the user has no membership and removes it; a reply without the key would leave it
  // alone.
  held.parseJson({ user: null });
  expect([held.userStatus, ids(held)]).toEqual([null, [3]]);
});

test('closed accounts and people with a block in between are not offered for picking', () => {
  const block = (user_id: number, target_user_id: number) =>
    new UserRelation(app.states, { type: UserRelationsType.Block, user_id, target_user_id });
  // One block in each direction: the user blocked 4, and 5 blocked the user.
  runInAction(() => (app.states.user.relations = [block(ME, 4), block(5, ME)]));
  app.states.players.merge([{ user_id: 6, name: 'Bo', status: UserStatus.Deleting }] as never);
  const { eligibleMembers } = club({
    users: [member(3), member(4), member(5), member(6), member(7, Invited)],
  });
  // 6 is closing the account and 7 is only invited, which leaves 3.
  expect(eligibleMembers.map(({ userId }) => userId)).toEqual([3]);
});

test('fields that a response omits or clears', () => {
  const held = club({
    enable_chat: false,
    payment_info: 'Cash',
    next_activity: { name: 'Finals', start_datetime: 5 },
  });
  expect([held.enableChat, held.nextActivity]).toEqual([false, { name: 'Finals', startDateTime: 5 }]);
  held.parseJson({ counts: { active_meets: 2 } });
  // An omitted `enable_chat` goes back to true, whereas omitted payment details and the next
  // activity keep their values.
  expect([held.enableChat, held.paymentInfo, held.nextActivity?.name]).toEqual([true, 'Cash', 'Finals']);
  expect(held.counts).toMatchObject({ members: null, activeMeets: 2, pastMeets: 0, totalActivities: 2 });
  held.parseJson({ payment_info: null, next_activity: null, enable_chat: false });
  // Reads only the counts and next activity, so the missing `enable_chat` does not turn chat back
  // on here.
  held.parseStatsJson({ counts: { members: 3 } });
  expect([held.paymentInfo, held.nextActivity, held.counts.members, held.enableChat]).toEqual([
    null,
    null,
    3,
    false,
  ]);
});

test('the offline copy of a large club stays small, and drops the hashes of what it omits', () => {
  // Only the first of the 30, user 100, is an admin, so the copy keeps that one and the user.
  const many = Array.from({ length: 30 }, (_, i) => member(100 + i, i ? Member : Admin));
  const record = { hash: 'h', hashes: { [Scope.Users]: 'a', [Scope.Tags]: 'b' }, access_token: 'secret' };
  const copy = club({ ...record, users: [...many, member(ME)] }).toJSON();
  expect(copy.users.map((user: { user_id: number }) => user.user_id)).toEqual([100, ME]);
  expect([copy.hash, copy.hashes, copy.access_token]).toEqual(['', { [Scope.Tags]: 'b' }, undefined]);
  // Nothing was left out of this list, so the overall hash remains valid.
  expect(club({ ...record, user: member(ME) }).toJSON().hash).toBe('h');
});

const { MemberGated, AdminGated } = GroupGateType;
const everybodyCreates = { create_meet_permission: GroupCreateMeetPermission.AdminMember };
test.each([
  // Status, club settings, and the user's expected permissions.
  [Admin, {}, 'in open runs answers creates'],
  [Member, { gate_type: AdminGated }, 'in open'],
  [Member, { gate_type: MemberGated, ...everybodyCreates }, 'in open answers creates'],
  [Invited, {}, 'open'],
  [Request, {}, 'open'],
  [Denied, {}, ''],
  [null, everybodyCreates, ''],
  [Admin, { type: GroupType.External }, 'in open'],
])('somebody with status %s in %j: %s', (status, settings, rights) => {
  // Not the public visibility, which would make the club open to everybody and hide the effect of
  // the status.
  const held = club({
    visibility: 2,
    ...settings,
    users: [member(3, Request)],
    user: status && member(ME, status),
  });
  // The order must match the words in the table, since they are joined and compared as one string.
  const found = [
    held.isUserInGroup && 'in',
    held.isUserAccessible && 'open',
    held.isUserAdmin && 'runs',
    held.isUserGated && 'answers',
    held.canUserCreateMeet && 'creates',
  ];
  expect(found.filter(Boolean).join(' ')).toBe(rights);
  // The one join request, from user 3, is listed only for those who may answer it.
  expect(held.badgeCount.length).toBe(rights.includes('answers') ? 1 : 0);
});

test('the newest join request comes first', () => {
  const asked = (user_id: number, joined_at: number) => ({ ...member(user_id, Request), joined_at });
  // The user must be an admin here, or the list would be empty. Sorted by time, 300, 200 and 100
  // give 4, 5, 3.
  const { badgeCount } = club({ users: [member(ME, Admin), asked(3, 100), asked(4, 300), asked(5, 200)] });
  expect(badgeCount.map(({ userId }) => userId)).toEqual([4, 5, 3]);
});

test('staff manage external clubs without being members', () => {
  app.states.user.permissions = [UserPermissions.ManageExternalClub];
  const outside = club({ type: GroupType.External });
  // The permission covers external clubs only, so it gives no rights in the ordinary club at the
  // end.
  expect([outside.isUserAdmin, outside.canUserCreateMeet, club().isUserAdmin]).toEqual([true, true, false]);
});

test('tags and the share link depend on the viewer, and are observable', () => {
  const users = [{ user_id: 3, name: 'An', expired_at: null }];
  const tags = [
    { id: 'a', tag: 'All', visibility: 1, users },
    { id: 'b', tag: 'Hidden', visibility: 2, users },
  ];
  const held = club({ slug: 'cầu-lông', access_token: 'T1', tags, user: member(ME) });
  const seen: string[] = [];
  // Runs once immediately and again after each change to something it read, so `seen` records
  // every state.
  const stop = autorun(() =>
    seen.push(`${held.activeTags.map(({ tag }) => tag)} ${held.uri} ${held.userTagsMap.get(3)}`),
  );
  // The action groups the changes into one rerun, in which the hidden tag and the link's token
  // appear together.
  runInAction(() => held.parseJson({ user: member(ME, Admin) }));
  // Changes a tag in place, without replacing the list; the map must still notice and go from
  // "a,b" to "b".
  held.tags[0]!.takeFrom(3);
  stop();
  expect(seen).toEqual([
    'All /clubs/@c%E1%BA%A7u-l%C3%B4ng a,b',
    'All,Hidden /clubs/@c%E1%BA%A7u-l%C3%B4ng?at=T1 a,b',
    'All,Hidden /clubs/@c%E1%BA%A7u-l%C3%B4ng?at=T1 b',
  ]);
});
