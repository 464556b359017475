import { GroupUserStatus } from 'contract';
import stores from '~/stores';
import { findShareTarget } from './shareTarget';

test('only club admins request a link with an access token', () => {
  const { groups, user } = stores.states;
  const { Admin, Member } = GroupUserStatus;
  user.userId = 7;
  groups.merge([Admin, Member].map((status, id) => ({ id, users: [{ user_id: 7, status }] })));
  expect(['0', '1'].map((id) => typeof findShareTarget('group', id)!.askForAccess)).toEqual([
    'function',
    'undefined',
  ]);
});
