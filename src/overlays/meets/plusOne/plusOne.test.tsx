import { act, fireEvent, screen } from '@testing-library/react-native';
import { meet as meetRecord } from '../../../../test/records/meets';
import { renderWithDialogs } from '../../../../test/pages';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import stores from '~/stores';
import { Meet } from '~/stores/meets';
import { MeetPage } from '../page/MeetPage';
import { MeetFooterRequestMoreSlotModalComponent } from './MeetFooterRequestMoreSlotModalComponent';

test('the next guest can be typed while the server is still adding the first', async () => {
  i18n.init('en');
  let respond!: (response: object) => void;
  jest
    .spyOn(stores.services.meets.participant, 'addParticipant')
    .mockReturnValue(new Promise((resolve) => (respond = resolve as never)));
  const page = new MeetPage({}, new BaseOverlay());
  const meet = new Meet(stores.states, meetRecord({ auto_approval: true }));
  await renderWithDialogs(<MeetFooterRequestMoreSlotModalComponent page={page} meet={meet} />);
  const type = async (name: string) => {
    await act(() => page.show('plus_one'));
    await fireEvent.changeText(await screen.findByLabelText('Name'), name);
  };
  await type('Ana');
  await fireEvent.press(screen.getByText('Send request'));
  await type('Bo');
  await act(() => respond({ isSuccess: true }));
  expect(screen.queryByDisplayValue('Bo')).not.toBeNull();
});
