/*
 * Tests when the app asks for a rating, and that both ways out of the prompt close it.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { appReview } from '~/platform/store-page';
import stores from '~/stores';
import { openPage } from '../../../test/pages';

const ask = () => act(() => stores.services.app.ui.requestAppReview());
const waitUntilClosed = () =>
  waitFor(() => expect(stores.states.navigation.allUris).not.toContain('/overlays/rate-app'));

test('the rating prompt shows where an in-app review exists, until the user has gone through it', async () => {
  await openPage('/overlays/help');
  // No review is available yet, so the request is turned down.
  expect(await ask()).toBe(false);

  jest.spyOn(appReview, 'isAvailable').mockResolvedValue(true);
  const request = jest.spyOn(appReview, 'request');
  expect(await ask()).toBe(true);
  await fireEvent.press(await screen.findByText('Tell us what to improve'));
  await waitFor(() => expect(stores.states.navigation.top?.route.uri).toContain('send-feedback/other'));
  await waitUntilClosed();

  // Going to the feedback form did not count as rating, so the prompt may show again.
  expect(await ask()).toBe(true);
  await fireEvent.press(await screen.findByText('Rate the app'));
  await waitUntilClosed();
  // The review was requested once, by the rating button, and from then on the prompt is refused.
  expect([request.mock.calls.length, await ask()]).toEqual([1, false]);
});
