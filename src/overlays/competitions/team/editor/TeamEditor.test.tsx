import { screen } from '@testing-library/react-native';
import stores from '~/stores';
import { CompetitionParticipant } from '~/stores/competitions';
import { createCompetition, loadCompetition } from '../../../../../test/api/competitions';
import { as, dev, openPage } from '../../../../../test/pages';
import { TeamEditor } from './TeamEditor';

test('when adding the members fails, the retry completes the same team', async () => {
  const [marcus, ida] = [await as('marcus'), await as('ida')];
  const { id } = await createCompetition(marcus, { teams: 0 });
  await openPage(`/overlays/competitions/upsert-competition-team/${id}/reserve`, { user: 'marcus' });
  await screen.findByText('Add players');
  const competition = stores.states.competitions.getCompetitionById(id)!;
  const onSaved = jest.fn();
  const { form } = new TeamEditor(competition, { onSaved });
  competition.draffTeamParticipants = [new CompetitionParticipant(stores.states, { reference_id: ida.id })];

  form.set({ name: '  ' });
  await form.submit();
  expect(competition.teams).toEqual([]);

  form.set({ name: 'Owls' });
  await dev('PUT', 'faults', [
    { method: 'POST', path: '/competitions/*/teams/*/members', status: 500, times: 1 },
  ]);
  await form.submit();
  expect(onSaved).not.toHaveBeenCalled();
  await stores.services.competitions.competition.loadCompetitionById(id);

  form.set({ name: 'Night Owls' });
  await form.submit();
  expect(onSaved).toHaveBeenCalled();
  expect(competition.draffTeamParticipants).toEqual([]);
  const { teams, team_members, participants } = await loadCompetition(marcus, id);
  expect(teams).toMatchObject([{ name: 'Night Owls' }]);
  const added = participants.find(({ reference_id }) => reference_id === ida.id);
  expect(team_members).toMatchObject([{ competition_participant_id: added!.id }]);
});
