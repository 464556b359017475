import { CompetitionStatus, GroupUserStatus } from 'contract';
import i18n from '~/common/i18n';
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

test('a competition that is over is shared with its results, not to be joined', () => {
  i18n.init('en');
  const { Open, Ended } = CompetitionStatus;
  stores.states.competitions.merge([Open, Ended].map((status) => ({ id: `${status}`, name: 'Cup', status })));
  const messages = [Open, Ended].map((status) => findShareTarget('competition', `${status}`)!.message('URL'));
  expect(messages).toEqual(['Join Cup on Zumaro! URL', 'See how Cup went: URL']);
});
