import { act, fireEvent, screen } from '@testing-library/react-native';
import { ContentChannelType } from 'contract';
import stores from '~/stores';
import { as, openPage } from '../../../../test/pages';
import { clubNamed } from '../../../../test/sweep/find';

jest.mock('~/components/ui/sheets');

test('an open post shows new comments after a return and a notification, and keeps what is being written', async () => {
  const hanh = await as('hanh');
  const { id } = await clubNamed(hanh, 'Cầu lông Sao Mai');
  const { content_id } = await (
    await as('linh')
  ).send('POST', '/content', {
    title: 'Who brings balls?',
    source_channel: { type: ContentChannelType.Group, group_id: id },
  });
  const comment = (body: string) => hanh.send('POST', '/content', { parent_content_id: content_id, body });
  const { navigation, notifications } = stores.services;
  await comment('Not me');
  await openPage(`/overlays/content-detail/${content_id}`);
  await screen.findByText('Not me');
  await fireEvent.changeText(screen.getByPlaceholderText(/^Write/), 'Thanks');

  await comment('I do');
  await act(() => navigation.post('/overlays/help/terms-of-service'));
  await act(() => navigation.pop());
  await screen.findByText('I do');

  await comment('Me too');
  const uri = `/overlays/content-detail/${content_id}/comments`;
  await act(() => notifications.onNotificationReceived({ uri }, () => {}));
  await screen.findByText('Me too');

  await fireEvent.press(screen.getByRole('button', { name: 'Send' }));
  await screen.findByText('Thanks');
});
