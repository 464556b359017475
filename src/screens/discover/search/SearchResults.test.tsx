/*
 * Covers the search results from the outside: once through the whole app with a club code, and
 * once with the list alone, to check how long old results remain.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { GroupVisibility } from 'contract';
import stores from '~/stores';
import { as, openPage, signIn } from '../../../../test/pages';
import { DiscoverModel } from '../DiscoverModel';
import { SearchResults } from './SearchResults';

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

// The list is rendered by itself with its own model, so a new query needs only an assignment to
// the model.
test('old results stay until the next ones arrive, but not while the server takes its time', async () => {
  await signIn('linh');
  const model = new DiscoverModel();
  const search = (text: string) => act(async () => (model.query = text));
  await search('marcus');
  await render(<SearchResults model={model} />);
  await screen.findByText('Marcus Bell');
  // This promise never settles, so no response can replace the old results and only the timer can
  // clear them.
  jest.spyOn(stores.services.search, 'search').mockReturnValue(new Promise(() => {}));
  await search('hanh');
  expect(screen.getByText('Marcus Bell')).toBeOnTheScreen();
  // Waiting for the loading state lets the timer run out before the last check.
  await screen.findByLabelText('Loading');
  expect(screen.queryByText('Marcus Bell')).toBeNull();
});
