/*
 * Drives the deletion page through the app's own navigation and stores, once staying on the
 * farewell and once leaving while the request is under way. Both paths must end at the page with
 * the "Sign up" button, which shows that the session is gone on the device too.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import stores from '~/stores';
import { openPage } from '../../../test/pages';

async function deleteAccount() {
  await openPage('/overlays/settings');
  await act(() => stores.services.navigation.post('/overlays/account/delete-account/'));
  await fireEvent.press(await screen.findByRole('button', { name: 'Delete account' }));
  await fireEvent.changeText(await screen.findByLabelText(/DELETE ACCOUNT/), 'DELETE ACCOUNT');
  await fireEvent.press(screen.getByRole('button', { name: 'Delete my account' }));
}

test('the farewell stays open when the server refuses a later request, and signs out when it is left', async () => {
  await deleteAccount();
  await screen.findByText(/received your request/);

  // The session died with the account, so the server answers 401. The farewell has to outlast that
  // refusal.
  const { status } = await act(() => stores.services.user.api.ping());
  expect(status).toBe(401);
  expect(screen.getByText(/received your request/)).toBeTruthy();

  await act(() => stores.services.navigation.pop());
  expect(await screen.findByRole('button', { name: 'Sign up' })).toBeTruthy();
});

test('who leaves the page while the account is being deleted is signed out', async () => {
  const { navigation, user } = stores.services;
  const send = user.deleteAccount.bind(user);
  // Leaving before the real request is sent makes sure that the reply meets a page already closed.
  jest.spyOn(user, 'deleteAccount').mockImplementation(async (...given) => {
    await navigation.pop();
    return send(...given);
  });
  await deleteAccount();
  expect(await screen.findByRole('button', { name: 'Sign up' })).toBeTruthy();
});
