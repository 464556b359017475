/*
 * Logs out from the settings page and checks what remains for screen readers.
 */
import { act, screen } from '@testing-library/react-native';
import stores from '~/stores';
import { openPage } from '../../../test/pages';

test('after a logout, screen readers find no loading indicator beneath the welcome page', async () => {
  await openPage('/overlays/settings');
  await act(() => stores.services.auth.logout());
  // Waits for the welcome page, as a check made earlier could look at the page before it.
  await screen.findByRole('button', { name: 'Sign up' });
  expect(screen.queryByLabelText('Loading')).toBeNull();
});
