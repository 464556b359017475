import { fireEvent, screen } from '@testing-library/react-native';
import { UserRelationsType } from 'contract';
import { Keyboard } from 'react-native';
import stores from '~/stores';
import { as, dev, openPage } from '../../../test/pages';

test('only staff can open the page that manages a user', async () => {
  const marcus = await as('marcus');
  await openPage(`/overlays/players/${marcus.id}/manage`);
  expect(stores.states.navigation.allUris).toEqual([]);
  await expect((await as('linh')).send('GET', `/users/${marcus.id}`)).rejects.toThrow('403');
});

test('without the user record, staff get no menu that could delete an account', async () => {
  const marcus = await as('marcus');
  await dev('PUT', 'faults', [{ method: 'GET', path: `/users/${marcus.id}`, status: 500, times: 99 }]);
  await openPage(`/overlays/players/${marcus.id}/manage`, { user: 'sofia' });
  await screen.findByText('That one went wide');
  expect(screen.queryByLabelText('More')).toBeNull();
});

test('the sport profile of a blocked player is hidden, with its chat button', async () => {
  const [linh, marcus] = await Promise.all([as('linh'), as('marcus')]);
  await linh.send('POST', `/users/${linh.id}/relations`, {
    type: UserRelationsType.Block,
    target_user_id: marcus.id,
  });
  await openPage(`/overlays/players/${marcus.id}/sports/36`);
  await screen.findByText('You blocked this player');
  expect(screen.queryByLabelText('Chat')).toBeNull();
});

test('a sport that the player does not play is not available', async () => {
  await openPage(`/overlays/players/${(await as('marcus')).id}/sports/9999`);
  expect(await screen.findByText('Not available')).toBeTruthy();
});

test('a review that failed to load offers a retry, never an empty form', async () => {
  await dev('PUT', 'faults', [{ method: 'GET', path: '/reviews', status: 500, times: 99 }]);
  await openPage(`/overlays/view-player-review/${(await as('marcus')).id}`, { data: { isReviewing: true } });
  await screen.findByText('That one went wide');
  expect(screen.queryByText('Send endorsement')).toBeNull();
  await dev('PUT', 'faults', []);
  await fireEvent.press(screen.getByText('Try again'));
  expect(await screen.findByText(/^(Send endorsement|Update)$/)).toBeTruthy();
});

test('a review that is being written survives a look at what others wrote', async () => {
  await openPage(`/overlays/view-player-review/${(await as('omar')).id}`, { data: { isReviewing: true } });
  const placeholder = 'What did you like about playing together?';
  await fireEvent.changeText(await screen.findByPlaceholderText(placeholder), 'Always on time.');
  const closeKeyboard = jest.spyOn(Keyboard, 'dismiss');
  await fireEvent.press(screen.getByText('Community'));
  expect(screen.queryByPlaceholderText(placeholder)).toBeNull();
  expect(closeKeyboard).toHaveBeenCalled();
  await fireEvent.press(screen.getByText('By you'));
  expect((await screen.findByPlaceholderText(placeholder)).props.value).toBe('Always on time.');
});

test('no-shows that failed to load are not shown as a clean record', async () => {
  await dev('PUT', 'faults', [{ method: 'GET', path: '/players/*/no-show-history', status: 500, times: 99 }]);
  await openPage(`/overlays/players/${(await as('marcus')).id}/no-show-history`, { user: 'sofia' });
  await screen.findByText('That one went wide');
  expect(screen.queryByText(/Always showed up/)).toBeNull();
});
