import { act, fireEvent, screen } from '@testing-library/react-native';
import { ContentChannelType } from 'contract';
import i18n from '~/common/i18n';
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

test('an option loses its votes only after a question, on its post and in the editor', async () => {
  const [linh, hanh] = [await as('linh'), await as('hanh')];
  const { id } = await clubNamed(hanh, 'Cầu lông Sao Mai');
  const { content_id } = await linh.send('POST', '/content', {
    title: 'Which shirt?',
    poll: { options: [{ answer: 'Orange' }, { answer: 'Green' }] },
    source_channel: { type: ContentChannelType.Group, group_id: id },
  });
  await hanh.send('PUT', `/content/${content_id}/poll`, { answers: { Orange: true } });
  await openPage(`/overlays/content-detail/${content_id}`);
  const question = i18n.s('content:votes.prompt');
  await fireEvent.press(await screen.findByLabelText('Remove: Green'));
  expect([screen.queryByText('Green'), screen.queryByText(question)]).toEqual([null, null]);
  await fireEvent.press(screen.getByLabelText('Remove: Orange'));
  await screen.findByText(question);
  await fireEvent.press(screen.getByText('Cancel'));

  const { content, navigation } = stores.services;
  const { model } = await content.getContent(content_id);
  await act(() => navigation.post('/overlays/content-editor', { content: model }));
  await fireEvent.press(await screen.findByText('Orange'));
  await screen.findByText(question);
  await fireEvent.press(screen.getByText('Edit'));
  await screen.findByDisplayValue('Orange');
});
