import { act, screen } from '@testing-library/react-native';
import stores from '~/stores';
import { createCompetition } from '../../../../../test/api/competitions';
import { as, openPage } from '../../../../../test/pages';

test('a deadline to come is not announced while registration is closed', async () => {
  const marcus = await as('marcus');
  const { id, uri, path } = await createCompetition(marcus, { teams: 0 });
  await openPage(uri, { user: 'marcus' });
  await screen.findByText('Registration closes');
  const lock = async (lock_registration: boolean) => {
    await marcus.send('PUT', `${path}/lock_registration`, { lock_registration });
    await act(() => stores.services.competitions.competition.loadCompetitionById(id));
  };
  await lock(true);
  expect(screen.queryByText('Registration closes')).toBeNull();
  await lock(false);
  expect(screen.getByText('Registration closes')).toBeTruthy();
});
