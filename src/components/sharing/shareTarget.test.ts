/*
 * Checks what findShareTarget permits and says for clubs, meets and competitions. The tests merge
 * plain records into the stores and look them up by id, so the ids must match between the two
 * steps. Those that compare messages load English first.
 */
import { CompetitionStatus, GroupUserStatus, GroupVisibility, MeetStatus } from 'contract';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { compactMeetPill } from '../status/compactMeetPill';
import { findShareTarget } from './shareTarget';

test('only club admins request a link with an access token', () => {
  const { groups, user } = stores.states;
  const { Admin, Member } = GroupUserStatus;
  user.userId = 7;
  // The index becomes the id: user 7 is admin of club 0 and a plain member of club 1.
  groups.merge([Admin, Member].map((status, id) => ({ id, users: [{ user_id: 7, status }] })));
  expect(['0', '1'].map((id) => typeof findShareTarget('group', id)!.askForAccess)).toEqual([
    'function',
    'undefined',
  ]);
});

test('only the code of a public club is to be searched for', () => {
  i18n.init('en');
  const { Private, Public } = GroupVisibility;
  // Adding the visibility to 4 gives each club an id of its own.
  const clubs = [Public, Private].map((visibility) => ({
    id: 4 + visibility,
    name: 'Net Gains',
    ref_code: 'K7MPX',
    visibility,
  }));
  stores.states.groups.merge(clubs);
  // The link may be empty here because a club's message names the code instead.
  const messages = clubs.map(({ id }) => findShareTarget('group', `${id}`)!.message(''));
  const start = 'Join Net Gains on Zumaro! Use the club code K7MPX when you sign up';
  expect(messages).toEqual([`${start}, or search for it in Discover.`, `${start}.`]);
});

test('what is over or canceled is not shared to be joined', () => {
  i18n.init('en');
  const { Cancelled, Open, Ended } = CompetitionStatus;
  const all = [Open, Ended, Cancelled];
  // The status, as text, doubles as the id, so each lookup below names the status it wants.
  stores.states.competitions.merge(all.map((status) => ({ id: `${status}`, name: 'Cup', status })));
  const messages = all.map((status) => findShareTarget('competition', `${status}`)!.message('URL'));
  expect(messages).toEqual(['Join Cup on Zumaro! URL', 'See how Cup went: URL', 'Cup: URL']);

  // The start lies in 1970, so this meet is long past as well as cancelled. The expected text
  // shows that the cancellation goes first.
  stores.states.meets.merge([{ id: 1, name: 'Doubles', status: MeetStatus.Cancelled, start_datetime: 1 }]);
  const meet = findShareTarget('meet', '1')!;
  expect([meet.message('URL'), meet.isOver, compactMeetPill(stores.states.meets.meets[0]!)?.i18nKey]).toEqual(
    ['Doubles: URL', true, 'common:cancelled'],
  );
});
