/*
 * Checks that giving up another user's role runs at once, while the user's own waits for the
 * dialog's confirmation.
 */
import stores from '~/stores';
import { giveUpRole } from './giveUpRole';

test('people are asked only before they give up a role of their own', () => {
  const confirm = jest.spyOn(stores.services.app.ui, 'confirm').mockImplementation();
  stores.states.user.userId = 7;
  const [own, another] = [jest.fn(), jest.fn()];
  giveUpRole(8, another);
  giveUpRole(7, own);
  expect([another.mock.calls.length, own.mock.calls.length, confirm.mock.calls.length]).toEqual([1, 0, 1]);
  // The mocked dialog never confirms by itself, so the test calls the handler it was given.
  confirm.mock.calls[0]![0].onConfirm();
  expect(own).toHaveBeenCalledTimes(1);
});
