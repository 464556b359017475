/*
 * Checks that home recovers from an offline start without any action by the user.
 */
import { act, screen } from '@testing-library/react-native';
import { network } from '../../../test/network';
import { openPage } from '../../../test/pages';
import { Network } from '~/common/device';
import stores from '~/stores';

// Both flags outlive a test, so they are reset even when it fails halfway.
afterEach(() => {
  network.isOffline = false;
  Network.hasNetwork = true;
});

test('home that opened offline loads by itself once the connection is back', async () => {
  // A page without activities: home shows what is cached, however little.
  await openPage('/overlays/help/terms-of-service');
  network.isOffline = true;
  Network.hasNetwork = false;
  await act(() => stores.services.navigation.post('/screens/home'));
  await screen.findByText(/We couldn't load this/);
  // Requests must work again first, because the next change sets off the reload.
  network.isOffline = false;
  await act(async () => void (Network.hasNetwork = true));
  await screen.findByText('Today');
});
