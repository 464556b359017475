import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { CompetitionStage } from 'contract';
import i18n from '~/common/i18n';
import { createCompetition, loadCompetition } from '../../../../../test/api/competitions';
import { as, dev, openPage } from '../../../../../test/pages';

test('renaming a match keeps its scores, and a failed save keeps the form', async () => {
  const marcus = await as('marcus');
  const { id, teams } = await createCompetition(marcus, { state: 'started', teams: 2 });
  const fields = { competition_id: id, stage: CompetitionStage.Regular, team1: teams[0], team2: teams[1] };
  const match = await marcus.send('POST', '/competitions/matches', fields);
  await marcus.send('PUT', `/competitions/scores/${match.scores[0].id}`, { team1_score: 11, team2_score: 5 });
  await openPage(`/overlays/competitions/${id}/edit-match/${match.id}`, { user: 'marcus' });

  await fireEvent.changeText(await screen.findByPlaceholderText('Team 1 x Team 2'), 'Rematch');
  await dev('PUT', 'faults', [{ method: 'PUT', path: '/competitions/*/matches/*', status: 500, times: 1 }]);
  await fireEvent.press(screen.getByText('Update match'));
  await screen.findByText(i18n.s('common:error_occurs'));
  expect(screen.getByDisplayValue('Rematch')).toBeTruthy();

  await fireEvent.press(await screen.findByText('Update match'));
  await waitFor(() => expect(screen.queryByText('Edit match')).toBeNull());
  const saved = (await loadCompetition(marcus, id)).matches.find((each) => each.id === match.id);
  expect(saved).toMatchObject({ name: 'Rematch', scores: [{ team1_score: 11 }] });
});
