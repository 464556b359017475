import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { CompetitionParticipantRole, CompetitionTeamMemberStatus, CompetitionTeamStatus } from 'contract';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { type ApiCompetition, createCompetition } from '../../../../../test/api/competitions';
import { as, dev, openPage } from '../../../../../test/pages';

const firstTeamUri = ({ id, teams }: ApiCompetition) =>
  `/overlays/competitions/competition-team-detail/${id}/${teams[0]!.id}`;

async function deleteTeam() {
  await fireEvent.press(await screen.findByLabelText('Options'));
  await fireEvent.press(await screen.findByText('Delete team'));
  await fireEvent.press(await screen.findByText('Remove'));
}

test('the page closes only once the server has deleted the team', async () => {
  const marcus = await as('marcus');
  const competition = await createCompetition(marcus, { teams: 1 });
  const { path, teams } = competition;
  await marcus.send('PUT', `${path}/teams/${teams[0]!.id}`, { status: CompetitionTeamStatus.Pending });
  await openPage(firstTeamUri(competition), { user: 'marcus' });

  await dev('PUT', 'faults', [{ method: 'DELETE', path: '/competitions/*/teams/*', status: 500, times: 1 }]);
  await deleteTeam();
  await screen.findByText(i18n.s('common:error_occurs'));
  await waitFor(() => expect(screen.queryByText(i18n.s('common:error_occurs'))).toBeNull());
  expect(screen.getByRole('heading', { name: 'Team 1' })).toBeTruthy();

  await deleteTeam();
  await waitFor(() => expect(stores.states.navigation.overlays.length).toBe(0));
});

test('organizers see that a player had paid before joining the team', async () => {
  const [marcus, ida] = [await as('marcus'), await as('ida')];
  const competition = await createCompetition(marcus, { teams: 1, players: [[await as('omar')]] });
  const { path, teams } = competition;
  const entry = await ida.send('POST', `${path}/participants`, {
    role: CompetitionParticipantRole.FreeAgent,
  });
  await marcus.send('PUT', `${path}/participants/${entry.id}`, { is_paid: true });
  await marcus.send('PUT', `${path}/participants/resolve`, {
    user_id: ida.id,
    team_id: teams[0]!.id,
    team_member_status: CompetitionTeamMemberStatus.Approved,
  });
  await openPage(firstTeamUri(competition), { user: 'marcus' });
  await screen.findByText('Ida Larsen');
  const cards = screen.getAllByTestId('participant-card');
  expect(cards.map((card) => within(card).queryByText('Paid') !== null)).toEqual([false, true]);
});

test('a visitor gets no controls, and a way back when the team is deleted meanwhile', async () => {
  const marcus = await as('marcus');
  const competition = await createCompetition(marcus, { teams: 1, players: [[await as('omar')]] });
  await openPage(firstTeamUri(competition), { user: 'ida' });
  await screen.findByText('Ask to join');
  for (const label of ['Options', 'Team photo']) expect(screen.queryByLabelText(label)).toBeNull();
  for (const text of ['Add', 'Unpaid']) expect(screen.queryByText(text)).toBeNull();

  await marcus.send('DELETE', `${competition.path}/teams/${competition.teams[0]!.id}`);
  await act(() => stores.services.competitions.competition.loadCompetitionById(competition.id));
  await screen.findByText(i18n.s('UnavailablePageSharedComponent:title'));
});
