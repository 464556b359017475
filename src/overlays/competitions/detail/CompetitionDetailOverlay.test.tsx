import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import {
  CompetitionDrawFormatType,
  CompetitionFeeType,
  CompetitionParticipantType,
  CompetitionTeamStatus,
  GroupVisibility,
  MeetGender,
} from 'contract';
import { randomUUID } from 'node:crypto';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { getCurrentTimestamp } from '~/common/time';
import { Conversation } from '~/components/chat/list/Conversation';
import stores from '~/stores';
import { Competition } from '~/stores/competitions';
import { createCompetition } from '../../../../test/api/competitions';
import { as, dev, openPage } from '../../../../test/pages';
import { Fees } from './details/Fees';

const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }));
const expectTab = (name: string) => screen.findByRole('tab', { name, selected: true });
const reload = (id: string) => act(() => stores.services.competitions.competition.loadCompetitionById(id));

test('the selected tab stays when another one appears before it', async () => {
  const marcus = await as('marcus');
  const { id, path, uri } = await createCompetition(marcus, { state: 'draft' });
  await openPage(`${uri}/results`, { user: 'marcus' });
  await expectTab('Results');
  await marcus.send('PUT', `${path}/matches/format`, {
    draw_format: CompetitionDrawFormatType.SingleRoundRobin,
  });
  await reload(id);
  await screen.findByRole('tab', { name: 'Matches' });
  await expectTab('Results');
});

test('a link to a hidden tab opens the details, and does not jump once the tab appears', async () => {
  const marcus = await as('marcus');
  const { id, path, uri } = await createCompetition(marcus, { teams: 0 });
  const reveal = (reveal_draw: boolean) => marcus.send('PUT', `${path}/matches/reveal-draw`, { reveal_draw });
  await reveal(false);
  await openPage(`${uri}/results/kudos`, { user: 'ida' });
  await expectTab('Details');
  await reveal(true);
  await reload(id);
  await screen.findByRole('tab', { name: 'Results' });
  await expectTab('Details');
});

test('a player can give the first kudos of a competition', async () => {
  const [marcus, ida] = [await as('marcus'), await as('ida')];
  const { uri } = await createCompetition(marcus, { state: 'ended', teams: 2, players: [[ida]] });
  await openPage(`${uri}/results/kudos`, { user: 'ida' });
  await screen.findByText(i18n.s('CompetitionResultsPane:no_kudos'));
  await press('Give kudos');
  await screen.findByRole('heading', { name: 'Your team' });
});

test('the early-bird fee is marked until its deadline', async () => {
  const competition = new Competition(stores.states, {
    fee_type: CompetitionFeeType.PerParticipant,
    fee_amount: 50,
    fee_early_bird_amount: 40,
  });
  const isMarked = (view: string) =>
    StyleSheet.flatten(screen.getByText(view).props.style).backgroundColor !== undefined;
  await render(<Fees competition={competition} />);
  const HOUR = 3600;
  for (const [deadline, marked] of [
    [getCurrentTimestamp() + HOUR, true],
    [getCurrentTimestamp() - HOUR, false],
  ] as const) {
    await act(() => (competition.registrationEarlyBirdDeadline = deadline));
    expect(isMarked('Early bird')).toBe(marked);
  }
});

test('a failed reply to an invitation leaves the invitation in place', async () => {
  const [marcus, ida, omar] = [await as('marcus'), await as('ida'), await as('omar')];
  const { path, uri, teams } = await createCompetition(marcus, { teams: 1, players: [[omar]] });
  await omar.send('POST', `${path}/teams/${teams[0]!.id}/members`, { members: [{ player_id: ida.id }] });
  await openPage(uri, { user: 'ida' });
  await dev('PUT', 'faults', [{ method: 'PUT', path: `${path}/teams/*/members/*`, status: 500, times: 1 }]);
  await press('Accept invite');
  await screen.findByText(i18n.s('common:error_occurs'));
  expect(screen.getByText('Invited: Team 1')).toBeTruthy();
  expect(screen.queryByText('See team')).toBeNull();
});

test('a stranger may only watch what is for some tags of a private club', async () => {
  const marcus = await as('marcus');
  const visibility = GroupVisibility.Private;
  const { id: clubId } = await marcus.send('POST', '/groups', {
    name: 'Smash',
    community_id: 4,
    sport_id: 36,
    visibility,
  });
  const tag = randomUUID();
  await marcus.send('POST', `/groups/${clubId}/tags`, { id: tag, tag: 'First team' });
  const fields = { references: [{ reference_id: clubId, sub_reference: tag }] };
  const { uri } = await createCompetition(marcus, { teams: 0, fields });
  await openPage(uri, { user: 'linh' });
  await screen.findByRole('button', { name: 'Join as a spectator' });
  expect(screen.queryByRole('button', { name: 'Join competition' })).toBeNull();
});

/** In the message, and in the line that stays. */
const readsThatItIsFull = () =>
  waitFor(() => expect(screen.getAllByText("It's full right now. You're on the waitlist.")).toHaveLength(2));

const singles = { participant_type: CompetitionParticipantType.SinglePlayer };

test('whoever signs up for a full competition reads that they wait for a spot', async () => {
  const fields = { ...singles, participant_max_count: 2 };
  const { uri } = await createCompetition(await as('marcus'), { teams: 2, fields });
  await openPage(uri, { user: 'ida' });
  await press('Join competition');
  await fireEvent.press(await screen.findByText('Join as a player'));
  await readsThatItIsFull();
});

test('a team that comes back to a full competition waits for a spot too', async () => {
  const [marcus, ida] = [await as('marcus'), await as('ida')];
  const { path, uri } = await createCompetition(marcus, { teams: 2, fields: { participant_max_count: 2 } });
  const { id } = await ida.send('POST', `${path}/teams`, { name: 'Owls', members: [] });
  await ida.send('PUT', `${path}/teams/${id}`, { status: CompetitionTeamStatus.Withdrawn });
  await openPage(uri, { user: 'ida' });
  await press('Reinstate team');
  await readsThatItIsFull();
});

test.each([
  ['marcus', singles, 1],
  ['marcus', {}, 1],
  ['omar', singles, 0],
  ['omar', {}, 0],
])('who is outside the limits shows to organizers only: %s, %j', async (user, about, count) => {
  const [marcus, ida] = [await as('marcus'), await as('ida')];
  const fields = { ...about, gender: MeetGender.Male };
  const { path, uri } = await createCompetition(marcus, { teams: 0, fields });
  await ida.send('POST', `${path}/teams`, { name: 'Ida' });
  await openPage(`${uri}/participants/${about === singles ? 'participants' : 'teams'}_pending`, { user });
  await screen.findByText(about === singles ? 'Ida Larsen' : 'Ida');
  await waitFor(() => expect(screen.queryAllByText('Outside the limits')).toHaveLength(count));
});

test('a chat that the user may not read says so', async () => {
  const { uri } = await createCompetition(await as('marcus'), { teams: 0 });
  await openPage(`${uri}/discussion/staff_chat`, { user: 'ida' });
  await screen.findByText(i18n.s('common:not_available.title'));
});

test('a chat counts as being read only while its tab is selected', async () => {
  const { uri } = await createCompetition(await as('marcus'), { teams: 0 });
  const show = jest.spyOn(Conversation.prototype, 'show');
  await openPage(`${uri}/discussion/general_chat`, { user: 'marcus' });
  await waitFor(() => expect(show).toHaveBeenLastCalledWith(true));
  await fireEvent.press(screen.getByRole('tab', { name: 'Details' }));
  await waitFor(() => expect(show).toHaveBeenLastCalledWith(false));
});

test('notifications that came while the app was in the background are removed on return', async () => {
  const { id, uri } = await createCompetition(await as('marcus'), { teams: 0 });
  const clear = jest.spyOn(stores.services.notifications, 'clearNotifications');
  await openPage(uri, { user: 'marcus' });
  await expectTab('Details');
  clear.mockClear();
  await act(async () => stores.states.navigation.top!.onResume());
  expect(clear).toHaveBeenCalledWith(`competition.${id}`);
  clear.mockRestore();
});
