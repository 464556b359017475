/*
 * Checks what the home model derives from the shared stores: the order of the clubs, and the
 * banners for invitations and for kudos after the last game. The tests write to the same global
 * stores, so those that add clubs empty the list at their end.
 */
import { GroupGateType, GroupUserStatus, type UserActivityListRecord } from 'contract';
import { APIResponse } from '~/common/http';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import stores from '~/stores';
import { HomeModel } from './HomeModel';

const ME = 7;
const { Admin, Denied, Invited, Member, Request } = GroupUserStatus;
const { services, states } = stores;

/**
 * The id also serves as both times, so a higher id means a newer club.
 */
const club = (id: number, own: object, record: object = {}) => ({
  id,
  updated_at: id,
  user: { user_id: ME, joined_at: id, ...own },
  ...record,
});

beforeAll(() => (states.user.userId = ME));

test('clubs are sorted by pending action, and invitations appear as banners', () => {
  const asked = { counts: { new_requests: 2 } };
  states.groups.merge([
    club(1, { status: Member }),
    club(2, { status: Member }),
    club(3, { status: Admin }),
    club(4, { status: Request }),
    club(5, { status: Admin }, asked),
    club(6, { status: Member }, { ...asked, gate_type: GroupGateType.MemberGated }),
    club(7, { status: Member, is_pinned: true }),
    club(8, { status: Invited }),
    club(9, { status: Denied }),
    club(10, { status: Invited }),
  ]);
  const model = new HomeModel();
  // The pinned club leads. Clubs 6 and 5 have new requests, and 6 counts for a plain member
  // because its gate is run by members. The user's own request follows, then the rest. Invited and
  // denied clubs are absent.
  expect(model.groups.map(({ id }) => id)).toEqual([7, 6, 5, 4, 3, 2, 1]);
  expect(model.banners.map(({ referenceId }) => referenceId)).toEqual([10, 8]);
  model.skip(model.banners[0]!);
  expect(model.banners.map(({ referenceId }) => referenceId)).toEqual([8]);
  states.groups.groups = [];
});

test('an invitation stays visible until the server responds, and after a failed request', async () => {
  states.groups.merge([club(1, { status: Invited }), club(2, { status: Invited })]);
  const model = new HomeModel();
  const shown = () => model.banners.map(({ referenceId }) => referenceId);
  const own = states.groups.getByGroupId(2)!.user!;
  // Changes the status before the promise settles, as when the store is updated ahead of the
  // answer's end, and checks that the banner is still there. A refusal puts the status back.
  const answer = async (accepted: boolean) => {
    own.status = Member;
    await Promise.resolve();
    expect(shown()).toEqual([2, 1]);
    if (!accepted) own.status = Invited;
  };
  await model.answer(2, () => answer(false));
  expect(shown()).toEqual([2, 1]);
  await model.answer(2, () => answer(true));
  expect(shown()).toEqual([1]);
  states.groups.groups = [];
});

// The columns are the skipped ids, the last activity, the expected banners and the skipped ids
// left in storage. Id 7 stays stored while game 7 is the last one, and goes once there is no
// activity.
test.each([
  ['put away before', [7, '9'], { id: 7 }, [], [7]],
  ['nothing is over', [7], null, [], []],
  ['given already', [], { id: 7, show_give_kudos: false }, [], []],
  ['still to be thanked for', [9], { id: 7, show_give_kudos: true }, [7], []],
])('kudos for the last game: %s', async (_, skipped, last, asked, left) => {
  Storage.locals.put(LocalsStorageKeys.SkipKudos, skipped);
  const activities = last ? [{ context: 'meet', ...last }] : [];
  jest
    .spyOn(services.user, 'getUserActivities')
    .mockResolvedValue(new APIResponse(null, 200, { activities } as UserActivityListRecord));
  const model = new HomeModel();
  await model.getKudoActivities();
  expect(model.banners.map(({ referenceId }) => referenceId)).toEqual(asked);
  expect(Storage.locals.peek(LocalsStorageKeys.SkipKudos, [])).toEqual(left);
});
