/*
 * Checks that a shared link stays open with a retry button when its target page fails to load, and
 * is replaced by that page on the second try.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { nothingToSend } from '~/common/http';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { openPage } from '../../../test/pages';

test('a shared link can be tried again if the code of its page could not be loaded', async () => {
  const { services, states } = stores;
  const uri = '/overlays/clubs/1';
  jest.spyOn(services.app.url, 'findNamed').mockResolvedValue(Object.assign(nothingToSend(), { model: uri }));
  const { route } = services.navigation.router.handle(uri)!;
  route.Component = undefined;
  // Fails only once, so the retry gets through to the real import.
  jest.spyOn(route, 'importComponent').mockRejectedValueOnce(new Error('Offline'));
  await openPage('/overlays/shared-link/club/rally');
  await fireEvent.press(await screen.findByRole('button', { name: i18n.s('common:retry') }));
  // The link has no query, which leaves a bare question mark.
  await waitFor(() => expect(states.navigation.allUris).toEqual([`${uri}?`]));
});
