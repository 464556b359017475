/*
 * Tests the members model against real stores, and the list component for how many cards it
 * renders. Each test fills the stores through one helper that sets the viewer, the people, two
 * tags and the club settings, then reads names or filter ids from the model. The viewer matters
 * most, since the filters offered depend on who looks.
 */
import { GroupGateType, GroupTagVisibility, GroupUserStatus } from 'contract';
import i18n from '~/common/i18n';
import stores from '~/stores';
import type { GroupUser } from '~/stores/groups';
import { ClubMembers } from './ClubMembers';
import { GroupProfileMembersComponent } from './GroupProfileMembersComponent';
import { groupMembers, memberName } from './memberOrder';
import { act, render } from '@testing-library/react-native';
import { configure } from 'mobx';

/**
 * Jest lifts the mock below above the imports and lets its factory refer to outer variables only
 * if their names begin with "mock". The array is touched only when a tile renders, by which time
 * it exists.
 */
const mockRendered: number[] = [];
jest.mock('../shared/FaceTile', () => ({
  ...jest.requireActual('../shared/FaceTile'),
  // Notes the user id of each render and draws nothing, so the notes inside a tile are not
  // rendered either.
  FaceTile: ({ userId }: { userId: number }) => {
    mockRendered.push(userId);
    return null;
  },
}));

const { Admin, Invited, Member, Request } = GroupUserStatus;
/**
 * The user id is the place in this list plus one: Ana is 1, Đức 3, Dan 5 and Danny 7. The same
 * number serves as the joining time, so Danny is the latest.
 */
const PEOPLE = [
  ['Ana', Admin, 'F'],
  ['Zoe', Member, 'F'],
  ['Đức', Member, 'M'],
  ['Dana', Member, 'F'],
  ['Dan', Request, 'M'],
  ['Eve', Request, null],
  ['Danny', Invited, 'M'],
] as const;

const tagRecord = (id: string, visibility: GroupTagVisibility, holders: number[]) => ({
  id,
  tag: id,
  group_id: 1,
  visibility,
  users: holders.map((user_id) => ({ user_id })),
});

/**
 * Resets the groups, then builds a club from the people given. The settings are spread last and
 * can replace any field of the group.
 */
async function open(
  viewer: number,
  settings: object = {},
  people: readonly (readonly [string, number, string | null])[] = PEOPLE,
) {
  // The tests write to the model directly, outside actions, which MobX would otherwise warn about.
  configure({ enforceActions: 'never' });
  i18n.init('en');
  const { groups, players, user } = stores.states;
  await groups.reset();
  user.userId = viewer;
  players.merge(people.map(([name, , gender], place) => ({ user_id: place + 1, name, gender }) as never));
  const users = people.map(([, status], place) => ({ user_id: place + 1, status, joined_at: place + 1 }));
  const tags = [
    tagRecord('juniors', GroupTagVisibility.All, [3]),
    tagRecord('unpaid', GroupTagVisibility.Admins, [2]),
  ];
  return new ClubMembers(groups.merge([{ id: 1, users, tags, ...settings }])[0]!);
}

const names = (members: readonly GroupUser[]) => members.map(memberName).join();

test.each([
  ['an admin', 1, {}, 'needReview,invited,all,juniors,unpaid'],
  ['a member', 3, {}, 'all,juniors'],
  ['the holder of a hidden tag', 2, {}, 'all,juniors,unpaid'],
  [
    'a member of a club gated by members',
    3,
    { gate_type: GroupGateType.MemberGated },
    'needReview,invited,all,juniors',
  ],
  ['a visitor', 99, {}, 'all'],
])('the filters of %s', async (_who, viewer, settings, expected) => {
  expect((await open(viewer, settings)).filters.map(({ id }) => id).join()).toBe(expected);
});

// Ana is an admin with requests waiting, so the model opens on "needReview" and "DAN" finds only
// Dan. Under "all" the same keyword also finds Dana, a member, and Danny, who is invited.
test('the search works within the filter, and a tag clears it', async () => {
  const model = await open(1);
  model.keyword = 'DAN';
  expect(names(model.members)).toBe('Dan');
  model.selectFilter('all');
  expect(names(model.members)).toBe('Dan,Dana,Danny');
  model.keyword = 'duc';
  expect(names(model.members)).toBe('Đức');
  model.selectFilter('juniors');
  expect([names(model.members), model.keyword]).toEqual(['Đức', '']);
});

// Admitting 5 and 6 removes the "needReview" chip, and the watcher stores "all". When 7 then asks
// to join, the chip returns but the choice does not; without the watcher the list would show Danny
// alone.
test('after the last request the list shows all members, and stays there with the next one', async () => {
  const model = await open(1);
  const stop = model.watchFilter();
  model.group.takeMembers([5, 6].map((user_id) => ({ user_id, status: Member })));
  model.group.takeMembers([{ user_id: 7, status: Request }]);
  expect(names(model.members)).toBe('Ana,Dan,Dana,Đức,Eve,Zoe');
  stop();
});

// The flat list runs 4, 3, 2, 1 by joining time, while the group of women runs 1, 2, 4.
test('the latest to join comes first in the flat list, and last in a group', async () => {
  const model = await open(3);
  model.sortBy = 'joined_at';
  expect(names(model.members)).toBe('Dana,Đức,Zoe,Ana');
  expect(groupMembers(model.members, 'gender', 'joined_at').map(({ members }) => names(members))).toEqual([
    'Ana,Zoe,Dana',
    'Đức',
  ]);
});

// The numbered names are equally long, so they sort by number and user 2 is among the first cards
// drawn.
test('a changed member renders one card', async () => {
  jest.spyOn(stores.services.players, 'getPlayersByUserIds').mockImplementation(() => {});
  const people = Array.from(
    { length: 200 },
    (_, place) => [`Player ${1000 + place}`, place ? Member : Admin, null] as const,
  );
  const { group } = await open(1, {}, people);
  await render(<GroupProfileMembersComponent group={group} />);
  expect(mockRendered).toContain(2);

  // Emptied in place, because the mock holds on to this very array.
  mockRendered.length = 0;
  // A live update brings the whole list again.
  const users = group.users.map(({ userId, status }) => ({
    user_id: userId,
    status,
    joined_at: userId,
    is_mute: userId === 2,
  }));
  // Every record is sent again, but only the mute flag of user 2 differs, so one render is
  // expected in all.
  await act(() => stores.states.groups.merge([{ id: 1, users, hash: 'new' }], true));
  expect(mockRendered).toEqual([2]);
});
