import { fireEvent, screen } from '@testing-library/react-native';
import i18n from '~/common/i18n';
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
  await dev('PUT', 'faults', [{ method: 'POST', path: '/feedback', status: 500, times: 99 }]);
  await openPage('/overlays/help/send-feedback/report_bug');
  const field = await screen.findByLabelText(i18n.s('FeedbackFormOverlay:report_bug_paragraph'));
  await fireEvent.changeText(field, 'The map is blank');
  await send();
  expect(await screen.findByText(i18n.s('common:error_occurs'))).toBeTruthy();
  expect(screen.getByDisplayValue('The map is blank')).toBeTruthy();
  await dev('PUT', 'faults', []);
});
