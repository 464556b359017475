import { act, fireEvent, screen } from '@testing-library/react-native';
import { GroupVisibility } from 'contract';
import stores from '~/stores';
import { as, openPage } from '../../../../test/pages';

test('the search for the code of a private club leads to the page that takes it', async () => {
  const hanh = await as('hanh');
  const club = { name: 'Secret smash', community_id: 1, sport_id: 1, visibility: GroupVisibility.Private };
  const { ref_code } = await hanh.send('POST', '/groups', club);
  await openPage('/overlays/settings', { user: 'linh' });
  await act(() => stores.services.navigation.post('/screens/discover'));
  await fireEvent.changeText(await screen.findByRole('searchbox'), ref_code);
  await fireEvent.press(await screen.findByRole('button', { name: 'Enter a club code' }));
  await fireEvent.changeText(await screen.findByLabelText('Enter a club code'), ref_code);
  expect(await screen.findByText('Secret smash')).toBeTruthy();
});
