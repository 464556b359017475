import { act, fireEvent, screen } from '@testing-library/react-native';
import stores from '~/stores';
import { openPage } from '../../../test/pages';

test('the farewell stays open when the server refuses a later request of the deleted account', async () => {
  await openPage('/overlays/account/delete-account/');
  await fireEvent.press(await screen.findByRole('button', { name: 'Delete account' }));
  await fireEvent.changeText(await screen.findByLabelText(/DELETE ACCOUNT/), 'DELETE ACCOUNT');
  await fireEvent.press(screen.getByRole('button', { name: 'Delete my account' }));
  await screen.findByText(/received your request/);

  const { status } = await act(() => stores.services.user.api.ping());
  expect(status).toBe(401);
  expect(screen.getByText(/received your request/)).toBeTruthy();
});
