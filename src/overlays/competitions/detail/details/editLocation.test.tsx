import { act, screen } from '@testing-library/react-native';
import stores from '~/stores';
import { createCompetition } from '../../../../../test/api/competitions';
import { as, dev, openPage } from '../../../../../test/pages';
import { editLocation } from './editLocation';

test('the page shows a new location only once the server has saved it', async () => {
  const { id, uri, path } = await createCompetition(await as('marcus'), { teams: 0 });
  await openPage(uri, { user: 'marcus' });
  await screen.findByText('To be decided');
  const post = jest.spyOn(stores.services.navigation, 'post').mockResolvedValue(undefined as never);
  editLocation(stores.states.competitions.getCompetitionById(id)!);
  const select = post.mock.calls[0]![2] as (place: unknown) => Promise<void>;
  const park = {
    name: 'Echo Park',
    place_id: 'echo',
    formatted_address: '751 Echo Park Ave',
    latitude: 34.07,
    longitude: -118.26,
  };

  await dev('PUT', 'faults', [{ method: 'PUT', path, status: 500, times: 1 }]);
  await act(() => select(park));
  expect(screen.queryByText('Echo Park')).toBeNull();
  await act(() => select(park));
  await screen.findByText('751 Echo Park Ave');
  await act(() => select('to_be_determined'));
  await screen.findByText('To be decided');
});
