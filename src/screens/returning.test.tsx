import { act, waitFor } from '@testing-library/react-native';
import { openPage } from '../../test/pages';
import stores from '~/stores';

const { navigation, statistics, content } = stores.services;

/** Opens another page above, and closes it again. */
async function leaveAndReturn(): Promise<void> {
  await act(() => navigation.post('/overlays/help/terms-of-service'));
  await act(() => navigation.pop());
}

const findClub = () => stores.states.groups.groups.find((group) => group.isUserInGroup && group.enableForum)!;

test.each([
  ['stats', () => '/screens/stats', jest.spyOn(statistics, 'getActivityHistory')],
  ['the community', () => '/screens/community', jest.spyOn(content, 'getContentByUser')],
  [
    'the home of a club',
    () => `/overlays/clubs/${findClub().id}`,
    jest.spyOn(content, 'getContentByChannel'),
  ],
])('%s loads on each return', async (_, uri, load) => {
  await openPage('/screens/home');
  await waitFor(() => expect(findClub()).toBeDefined());
  await act(() => navigation.post(uri()));
  await waitFor(() => expect(load).toHaveBeenCalledTimes(1));
  await act(() => load.mock.results[0]!.value);
  await leaveAndReturn();
  await waitFor(() => expect(load).toHaveBeenCalledTimes(2));
});
