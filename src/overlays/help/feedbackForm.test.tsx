/*
 * Tests the feedback form as a user meets it: each test opens the page by its URI, presses the
 * send button and checks the texts on screen or the open overlays. The first two cover an empty
 * form and a failing request. The last two replace the service's send method with a spy, so that
 * they decide when the send succeeds.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { type APIResponse, nothingToSend } from '~/common/http';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { dev, openPage } from '../../../test/pages';

const send = () =>
  fireEvent.press(screen.getByRole('button', { name: i18n.s('FeedbackFormOverlay:request_button') }));

test('empty feedback is rejected with a reason', async () => {
  await openPage('/overlays/help/send-feedback/report_bug');
  await screen.findByLabelText(i18n.s('FeedbackFormOverlay:report_bug_paragraph'));
  await send();
  expect(await screen.findByText(i18n.s('FeedbackFormOverlay:type_something'))).toBeTruthy();
});

test('a failed send keeps the text and shows an error', async () => {
  // Sets a fault through the dev helper, so that posting the feedback fails with status 500.
  await dev('PUT', 'faults', [{ method: 'POST', path: '/feedback', status: 500, times: 99 }]);
  await openPage('/overlays/help/send-feedback/report_bug');
  const field = await screen.findByLabelText(i18n.s('FeedbackFormOverlay:report_bug_paragraph'));
  await fireEvent.changeText(field, 'The map is blank');
  await send();
  expect(await screen.findByText(i18n.s('common:error_occurs'))).toBeTruthy();
  expect(screen.getByDisplayValue('The map is blank')).toBeTruthy();
  // An empty list clears the fault, so that it does not reach later tests.
  await dev('PUT', 'faults', []);
});

test('the thank-you page opens beneath what the user opened in the meantime', async () => {
  const { services, states } = stores;
  // The test resolves this promise itself, which keeps the send pending while another overlay
  // opens.
  const sent = Promise.withResolvers<APIResponse>();
  jest.spyOn(services.feedback, 'sendUserFeedback').mockReturnValue(sent.promise);
  await openPage('/overlays/help/send-feedback/report_bug');
  const field = await screen.findByLabelText(i18n.s('FeedbackFormOverlay:report_bug_paragraph'));
  await fireEvent.changeText(field, 'The map is blank');
  await send();
  await act(() => services.navigation.post('/overlays/notifications'));
  // The send succeeds only now, with the notifications already open.
  await act(async () => sent.resolve(nothingToSend()));
  // The URIs run from the bottom overlay to the top one. The thank-you page comes first, so it
  // lies beneath the notifications, and the form is no longer among them.
  await waitFor(() =>
    expect(states.navigation.allUris).toEqual([
      '/overlays/send-feedback-success/report_bug',
      '/overlays/notifications',
    ]),
  );
});

test('sent feedback closes its form, even if the thank-you page can not be loaded', async () => {
  const { services, states } = stores;
  jest.spyOn(services.feedback, 'sendUserFeedback').mockResolvedValue(nothingToSend());
  await openPage('/overlays/help/send-feedback/report_bug');
  const field = await screen.findByLabelText(i18n.s('FeedbackFormOverlay:report_bug_paragraph'));
  await fireEvent.changeText(field, 'The map is blank');
  // Makes the thank-you page fail to load. Its component is cleared first, because one loaded by
  // an earlier test could be used without calling the import that is mocked here.
  const { route } = services.navigation.router.handle('/overlays/send-feedback-success/report_bug')!;
  route.Component = undefined;
  jest.spyOn(route, 'importComponent').mockRejectedValue(new Error('Offline'));
  await send();
  await waitFor(() => expect(states.navigation.allUris).toEqual([]));
  // The feedback itself went through, so the failed page must not look like a failed send.
  // `queryByText` gives null where `findByText` would throw.
  expect(screen.queryByText(i18n.s('common:error_occurs'))).toBeNull();
});
