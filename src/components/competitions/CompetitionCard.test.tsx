import { screen } from '@testing-library/react-native';
import { DenormalizedCompetitionScope } from 'contract';
import stores from '~/stores';
import { createCompetition } from '../../../test/api/competitions';
import { as, renderWithDialogs, signIn } from '../../../test/pages';
import { CompetitionCard } from './CompetitionCard';

test('a running competition known from a list without matches still shows how many are left', async () => {
  const { id, sport_id, community_id } = await createCompetition(await as('marcus'), { state: 'started' });
  await signIn('ida');
  Object.assign(stores.states.filters, { activeCommunityId: community_id, filterSportIds: [sport_id] });
  await stores.services.competitions.loadFilteredCompetitions([DenormalizedCompetitionScope.Teams]);
  await renderWithDialogs(<CompetitionCard competitionId={id} />);
  expect(screen.queryByText('All matches are final')).toBeNull();
  await screen.findByText('6 matches to go');
});
