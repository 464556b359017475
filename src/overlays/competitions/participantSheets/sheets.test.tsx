import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import {
  CompetitionDrawFormatType,
  CompetitionParticipantRole,
  CompetitionTeamIsPaid,
  CompetitionTeamStatus,
} from 'contract';
import { observable } from 'mobx';
import { Observer } from 'mobx-react-lite';
import { OnTopProvider } from '~/components/base/OnTopContext';
import stores from '~/stores';
import { loadCompetition } from '../../../../test/api/competitions';
import { createRoster, type RosterOptions, signInCast } from '../../../../test/api/roster';
import { as, dev, renderWithDialogs, signIn } from '../../../../test/pages';
import { COMPETITION_PARTICIPANTS_MODAL_TYPE as Modal, ParticipantSheets, UpsertCompetitionModal } from '.';

const FAILED = 'Something went wrong. Please try again.';
const press = async (text: string | RegExp) => fireEvent.press(await screen.findByText(text));

async function open(viewer: string, options?: RosterOptions) {
  const cast = await signInCast(as);
  const roster = await createRoster(cast, options);
  await signIn(viewer);
  const reload = () => act(() => stores.services.competitions.competition.loadCompetitionById(roster.id));
  const competition = (await reload()).model!;
  const onShowPendingTab = jest.fn();
  const sheets = new ParticipantSheets({ competition: () => competition, onShowPendingTab });
  const isOnTop = observable.box(true);
  await renderWithDialogs(
    <Observer>
      {() => (
        <OnTopProvider isOnTop={isOnTop.get()}>
          <UpsertCompetitionModal sheets={sheets} />
        </OnTopProvider>
      )}
    </Observer>,
  );
  const memberOf = (id: string) => competition.participantTeamMemberMap.get(id)!;
  return {
    ...roster,
    cast,
    competition,
    sheets,
    reload,
    onShowPendingTab,
    /** As when a tapped notification opens another page. */
    cover: (isCovered: boolean) => act(() => isOnTop.set(!isCovered)),
    team: competition.getTeam(roster.teamId)!,
    spot: memberOf(roster.spotId),
    omar: memberOf(competition.getParticipantOfUser(cast.omar.id)!.id),
    spotNames: async () =>
      (await loadCompetition(cast.marcus, roster.id)).participants.flatMap(
        (entry) => entry.external_reference?.name ?? [],
      ),
    closed: () => waitFor(() => expect(sheets.modalVisible).toBe(false)),
  };
}

test('a sheet survives a reload, and closes when its person, its team or the right to act is gone', async () => {
  const { cast, path, sheets, reload, omar, spot, team, competition, closed } = await open('marcus');
  await act(() => sheets.onOpenMemberRolesModal(omar));
  await cast.marcus.send('PUT', `${path}/teams/${team.id}`, { name: 'Owls' });
  await reload();
  await screen.findByText('Owls');
  expect(sheets.modalVisible).toBe(true);
  await cast.omar.send('DELETE', `${path}/teams/${team.id}/members/${omar.competitionParticipantId}`);
  await reload();
  await closed();

  await act(() => sheets.onOpenParticipantRolesModal(spot.participant!));
  await cast.ida.send('DELETE', `${path}/participants/${spot.competitionParticipantId}`);
  await reload();
  await closed();

  await act(() => sheets.onOpenEmptySlotModal(team));
  await screen.findByText('Reserve a spot');
  await cast.ida.send('PUT', `${path}/teams/${team.id}`, { status: CompetitionTeamStatus.Withdrawn });
  await reload();
  await closed();

  const other = competition.teams[1]!;
  await act(() => sheets.onOpenEmptySlotModal(other));
  await cast.marcus.send('DELETE', `${path}/teams/${other.id}`);
  await reload();
  await closed();
});

test('a captain is asked before somebody takes the spot of a teammate without the app', async () => {
  const { cast, competition, sheets, spotNames } = await open('ida', { fields: { participant_max_size: 3 } });
  const { id } = competition.getParticipantOfUser(cast.linh.id)!;
  const request = competition.teamMembers.find((member) => member.competitionParticipantId === id)!;
  await act(() => sheets.onOpenMemberRolesModal(request));
  await screen.findByText('Linh Trần');
  await press('Approve');
  await screen.findByText('Linh Trần takes the spot of Guest, who is then off the team');
  expect(await spotNames()).toEqual(['Guest']);
  await fireEvent.press(screen.getAllByText('Approve').at(-1)!);
  await waitFor(async () => expect(await spotNames()).toEqual([]));
});

test('an abandoned edit does not leak into a new spot, and a failure keeps the form and leaves no spot behind', async () => {
  const { path, sheets, spot, team, spotNames, closed } = await open('ida');
  await act(() => sheets.onOpenMemberRolesModal(spot));
  await press('Manage reserved spot');
  await press('Edit reserved spot');
  await screen.findByDisplayValue('Guest');
  await act(sheets.onCloseModal);

  await act(() => sheets.onOpenEmptySlotModal(team));
  await press('Reserve a spot');
  expect(screen.queryByDisplayValue('Guest')).toBeNull();
  await fireEvent.changeText(screen.getByLabelText('Name'), 'Ana');
  await dev('PUT', 'faults', [{ method: 'POST', path: `${path}/teams/*/members`, status: 500, times: 1 }]);
  await press('Save');
  await waitFor(() => expect([sheets.error, sheets.isBusy]).toEqual([FAILED, false]));
  expect(await spotNames()).toEqual(['Guest']);

  await waitFor(async () => {
    // A button ignores presses that follow each other closely.
    if (sheets.error) await press('Save');
    expect(sheets.modalVisible).toBe(false);
  });
  await closed();
  expect(await spotNames()).toEqual(['Guest', 'Ana']);
});

test.each([
  ['marcus', 'Name', (sheets: ParticipantSheets) => sheets.onOpenModal(Modal.UpsertReservedSpot)],
  ['hanh', 'Notes', (sheets: ParticipantSheets) => sheets.onOpenFreeAgentNotesModal()],
])('what %s typed is still there after another page was open', async (viewer, field, openForm) => {
  const { sheets, cover } = await open(viewer);
  await act(() => openForm(sheets));
  await fireEvent.changeText(await screen.findByLabelText(field), 'Ana');
  await cover(true);
  await waitFor(() => expect(screen.queryByLabelText(field)).toBeNull());
  await cover(false);
  await screen.findByLabelText(field);
  expect(screen.queryByDisplayValue('Ana')).not.toBeNull();
});

test('editing a spot of a coed competition stores no gender for it', async () => {
  const { sheets, spot, closed } = await open('marcus', { fields: { gender: 'C' } });
  await act(() => sheets.onOpenMemberRolesModal(spot));
  await press('Manage reserved spot');
  await press('Edit reserved spot');
  await fireEvent.changeText(await screen.findByDisplayValue('Guest'), 'Ana');
  await press('Save');
  await closed();
  expect(spot.participant!.externalReference).toEqual({ name: 'Ana' });
});

test("a slow save neither closes the next spot's form nor switches the tab under it", async () => {
  const { path, sheets, competition, onShowPendingTab, closed } = await open('marcus', { isSingles: true });
  const reserve = async (name: string) => {
    await act(() => sheets.onOpenModal(Modal.UpsertReservedSpot));
    await fireEvent.changeText(await screen.findByLabelText('Name'), name);
  };
  await dev('PUT', 'faults', [{ method: 'POST', path: `${path}/teams`, delay: 500, times: 1 }]);
  await reserve('Ana');
  void press('Save');
  await waitFor(() => expect(sheets.isBusy).toBe(true));
  await reserve('Bo');
  await screen.findByText('Spot reserved');
  expect([sheets.modalVisible, onShowPendingTab.mock.calls.length]).toEqual([true, 0]);

  await press('Save');
  await closed();
  expect(onShowPendingTab).toHaveBeenCalledTimes(1);
  expect(competition.teams.slice(-2).map(({ name }) => name)).toEqual(['Ana', 'Bo']);
});

test('moving a single player who has a score asks first', async () => {
  const { cast, competition, sheets, omar, reload } = await open('marcus', {
    isSingles: true,
    state: 'started',
  });
  const player = omar.participant!;
  const { scores } = competition.matches.find(({ team1Id, team2Id }) =>
    [team1Id, team2Id].includes(omar.teamId),
  )!;
  await cast.marcus.send('PUT', `/competitions/scores/${scores[0]!.id}`, { team1_score: 7, team2_score: 5 });
  await reload();
  await act(() => sheets.onOpenMemberRolesModal(omar));
  await press('Move or remove');
  await press('Make spectator');
  await screen.findByText(/Their matches are deleted/);
  expect(player.role).toBe(CompetitionParticipantRole.Player);
  await press('Remove');
  await waitFor(() =>
    expect([player.role, omar.team]).toEqual([CompetitionParticipantRole.Spectator, undefined]),
  );
});

test('whoever gives up their own rights is asked, which the open sheet would hide', async () => {
  const { cast, competition, sheets } = await open('marcus', { admins: ['ida'] });
  const own = competition.getParticipantOfUser(cast.marcus.id)!;
  await act(() => sheets.onOpenParticipantRolesModal(own));
  await fireEvent.press(await screen.findByRole('switch', { name: 'Admin' }));
  await fireEvent.press(await screen.findByText('Give up role'));
  await waitFor(() => expect(own.isAdmin).toBe(false));
});

test('a second switch can be pressed while the server is still saving the first', async () => {
  const { path, sheets, omar } = await open('marcus');
  await dev('PUT', 'faults', [{ method: 'PUT', path: `${path}/participants/*`, delay: 1000, times: 1 }]);
  await act(() => sheets.onOpenMemberRolesModal(omar));
  for (const name of ['Admin', 'Referee']) await fireEvent.press(await screen.findByRole('switch', { name }));
  const person = omar.participant!;
  await waitFor(() => expect([person.isAdmin, person.isReferee]).toEqual([true, true]));
});

test('a single player can be marked as paid while the server is still confirming them', async () => {
  const { path, cast, competition, sheets, team } = await open('marcus', {
    isSingles: true,
    teamStatus: CompetitionTeamStatus.Pending,
  });
  await dev('PUT', 'faults', [{ method: 'PUT', path: `${path}/teams/*`, delay: 1000, times: 1 }]);
  const { id } = competition.getParticipantOfUser(cast.ida.id)!;
  await act(() => sheets.onOpenMemberRolesModal(competition.participantTeamMemberMap.get(id)!));
  for (const text of ['Confirm', 'Paid']) await press(text);
  await waitFor(() => expect([team.isConfirmed, team.isPaid]).toEqual([true, CompetitionTeamIsPaid.Paid]));
});

test("a switch saves only itself, so another organiser's change stays", async () => {
  const format = { draw_format: CompetitionDrawFormatType.SinglePoolPlay, num_groups: 2 };
  const { id, cast, path, sheets, competition } = await open('marcus', { format });
  const { showGroups } = competition;
  await cast.marcus.send('PUT', path, { name: 'Renamed cup' });
  await act(() => sheets.onOpenModal(Modal.PoolSettings));
  await fireEvent.press(await screen.findByRole('switch', { name: 'Show pools in the participant list' }));
  await waitFor(() => expect(competition.showGroups).toBe(!showGroups));
  expect(await loadCompetition(cast.marcus, id)).toMatchObject({
    name: 'Renamed cup',
    show_groups: !showGroups,
  });
  expect(sheets.modalVisible).toBe(true);
});

test('before other pools cost organizers the times of matches, the app asks', async () => {
  const format = { draw_format: CompetitionDrawFormatType.SinglePoolPlay, num_groups: 2 };
  const { cast, path, sheets, reload, competition, team } = await open('marcus', { format });
  const movesTo = async (letter: string) => {
    await act(() => sheets.onOpenSetPoolModal(team));
    await press(`Pool ${letter}`);
  };
  const pools = Object.fromEntries(competition.teams.map(({ id }) => [id, 'A']));
  await cast.marcus.send('PUT', `${path}/teams/groups`, pools);
  await reload();
  await movesTo('B');
  await waitFor(() => expect(team.group).toBe('B'));

  await cast.marcus.send('PUT', `${path}/teams/groups`, pools);
  await reload();
  const match = competition.matches.find(({ team1Id, team2Id }) => [team1Id, team2Id].includes(team.id))!;
  await cast.marcus.send('PUT', `${path}/matches/${match.id}`, { start_datetime: competition.startDateTime });
  await reload();
  await movesTo('B');
  await screen.findByText('This changes some matches. Clear their times?');
  expect(team.group).toBe('A');
  await press('Clear');
  await waitFor(() => expect(team.group).toBe('B'));
});

test('a player who leaves the competition is no longer in it', async () => {
  const { sheets, team, competition } = await open('omar');
  await act(() => sheets.onOpenYourTeamModal(team));
  await press('Leave team');
  await press('Leave competition');
  await press('Leave');
  await waitFor(() => expect(competition.userParticipant).toBeUndefined());
});

test('a request shows as approved once it is saved, and its option is busy until then', async () => {
  const { path, cast, sheets, competition, team, closed } = await open('ida');
  const { id } = competition.getParticipantOfUser(cast.linh.id)!;
  const member = competition.getTeamMembers(team.id).find((each) => each.competitionParticipantId === id)!;
  await dev('PUT', 'faults', [{ method: 'PUT', path: `${path}/teams/*/members/*`, delay: 500, times: 1 }]);
  await act(() => sheets.onOpenMemberRolesModal(member));
  const option = await screen.findByRole('button', { name: 'Approve' });
  void fireEvent.press(option);
  await waitFor(() => expect(option).toBeBusy());
  expect([sheets.modalVisible, member.isApproved]).toEqual([true, false]);
  await closed();
  expect(member.isApproved).toBe(true);
});

test('a forfeit whose response is lost leaves no sheet open that asks to try again', async () => {
  const { path, sheets, team, reload, closed } = await open('ida', { state: 'started' });
  const lost = { method: 'PUT', path: `${path}/teams/*`, status: 0, after: true };
  await dev('PUT', 'faults', [lost]);
  await act(() => sheets.onOpenYourTeamModal(team));
  await press('Forfeit team');
  await waitFor(() => expect(sheets.isBusy).toBe(false));
  await reload();
  expect(team.status).toBe(CompetitionTeamStatus.Forfeit);
  await closed();
});
