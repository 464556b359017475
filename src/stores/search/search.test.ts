/*
 * Checks which private results a user may see, and how a search hands its arguments to the server.
 * Visibility depends on cached meets, clubs and blocks, so the first test fills those and asks
 * about the same ten results with and without privileged access.
 */
import { SearchReferenceType, UserPermissions, UserRelationsType } from 'contract';
import { meet, participant } from '../../../test/records/meets';
import { ME, openApp } from '../../../test/openApp';
import { UserRelation } from '../user';
import { SearchResult } from './SearchResult';

const { Coach, Community, Group, Meet, Player } = SearchReferenceType;

test('private results are visible only to their members and to staff', () => {
  const { states } = openApp();
  const own = (more: object) => [participant({ reference_id: ME, ...more })];
  // Both have the same status, so being host is what makes meet 2 visible.
  states.meets.merge([
    meet({ id: 1, participants: own({ status: 3 }) }),
    meet({ id: 2, participants: own({ status: 3, is_host: true }) }),
  ]);
  states.groups.merge([
    { id: 1, visibility: 2, user: null },
    { id: 2, visibility: 2, user: { user_id: ME, status: 2 } },
  ]);
  // User 12 has blocked the current user. That hides player 12 and coach '12-3', but not coach
  // '13-3'.
  states.user.relations = [
    new UserRelation(states, { user_id: 12, type: UserRelationsType.Block, target_user_id: ME }),
  ];
  const isVisible = (reference_type: number, reference_id: unknown, is_private = true) =>
    new SearchResult(states, { reference_type, reference_id, is_private }).isVisible;
  // Meet 3 is not cached: it is hidden as private and shown as public.
  const all = () => [
    isVisible(Meet, 1),
    isVisible(Meet, 2),
    isVisible(Meet, 3),
    isVisible(Meet, 3, false),
    isVisible(Group, 1),
    isVisible(Group, 2),
    isVisible(Coach, '12-3'),
    isVisible(Coach, '13-3'),
    isVisible(Player, 12),
    isVisible(Community, 1),
  ];
  expect(all()).toEqual([false, true, false, true, false, true, false, true, false, true]);
  // Privileged access is tested first and overrides even a block.
  states.user.permissions = [UserPermissions.PrivilegedAccess];
  expect(all()).not.toContain(false);
});

test('results keep the order of the response, and a failure has none', async () => {
  const { services, answers, sent } = openApp();
  answers(() => [200, [{ reference_type: Community, reference_id: 1, name: 'Hanoi' }]]);
  const { models } = await services.search.search('hà nội', Community, 2);
  expect([models!.map(({ name, data }) => [name, data]), sent[0]!.body]).toEqual([
    [['Hanoi', null]],
    { q: 'hà nội', type: Community, cid: 2 },
  ]);
  // A failed search leaves `models` undefined, which differs from an empty list of results.
  answers(() => [500]);
  expect((await services.search.search('x')).models).toBeUndefined();
});
