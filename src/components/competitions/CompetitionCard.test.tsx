import { act, screen } from '@testing-library/react-native';
import { CompetitionTeamStatus, DenormalizedCompetitionScope } from 'contract';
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

test.each(['Pending', 'Withdrawn'] as const)(
  'a team that was %s at the start reads of no matches',
  async (status) => {
    const { id } = await createCompetition(await as('marcus'), {
      state: 'started',
      players: [[await as('ida')]],
    });
    await signIn('ida');
    const { model } = await stores.services.competitions.competition.loadCompetitionById(id);
    await renderWithDialogs(<CompetitionCard competitionId={id} />);
    await screen.findByText('3 matches to go');
    await act(() => (model!.userTeam!.status = CompetitionTeamStatus[status]));
    expect(screen.queryByText(/matches/)).toBeNull();
  },
);
