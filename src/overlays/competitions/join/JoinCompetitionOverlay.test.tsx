/*
 * Runs the join page against a test server, with several users acting through the API while the
 * page is open for ida. The cases cover a failed join and its retry, a place lost before an
 * invitation is accepted, a request withdrawn after registration closes, the way to the team after
 * an acceptance, and the choices offered while registration is closed. The results are checked on
 * the screen, in the competition as marcus loads it, or in the list of open pages.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { CompetitionParticipantRole, CompetitionTeamMemberStatus, CompetitionTeamStatus } from 'contract';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { createCompetition, loadCompetition } from '../../../../test/api/competitions';
import { as, dev, openPage } from '../../../../test/pages';

const joinUri = (id: string) => `/overlays/competitions/join-competition/${id}`;

// Ida starts on a withdrawn team, because becoming a free agent has to take her out of it. That
// must not happen when the save fails.
test('a failed join keeps the notes and the withdrawn team; the retry makes a free agent', async () => {
  const [marcus, ida] = [await as('marcus'), await as('ida')];
  const { id, path, teams } = await createCompetition(marcus, { teams: 1, players: [[ida]] });
  await ida.send('PUT', `${path}/teams/${teams[0]!.id}`, { status: CompetitionTeamStatus.Withdrawn });
  await openPage(joinUri(id), { user: 'ida' });

  // Opens the notes popup. Nothing is sent until its own join button is pressed.
  await fireEvent.press(await screen.findByText('Join as a free agent'));
  await fireEvent.changeText(await screen.findByPlaceholderText(/I play every weekend/), 'Lefty');
  // The fault answers a single participant request with status 500, so the first attempt fails and
  // the second one reaches the server.
  await dev('PUT', 'faults', [
    { method: 'PUT', path: '/competitions/*/participants/*', status: 500, times: 1 },
  ]);
  await fireEvent.press(screen.getByText('Join'));
  await screen.findByText(i18n.s('common:error_occurs'));
  expect(screen.getByDisplayValue('Lefty')).toBeTruthy();
  // One membership is still there, so the failed attempt has not cost ida her old team.
  expect((await loadCompetition(marcus, id)).team_members).toHaveLength(1);

  await fireEvent.press(await screen.findByText('Join'));
  // This text belongs to the page that follows a successful join. Waiting for it makes sure that
  // the save is done before the competition is loaded.
  await screen.findByText('Important dates');
  const { participants, team_members } = await loadCompetition(marcus, id);
  expect(team_members).toEqual([]);
  expect(participants.find(({ reference_id }) => reference_id === ida.id)).toMatchObject({
    role: CompetitionParticipantRole.FreeAgent,
    notes: 'Lefty',
  });
});

test('accepting an invitation after the last place has gone says that the team is full', async () => {
  const [marcus, ida, omar, linh] = [await as('marcus'), await as('ida'), await as('omar'), await as('linh')];
  // Omar holds one of the two places, so the team has room for either ida or linh, but not for
  // both.
  const fields = { participant_max_size: 2 };
  const { id, path, teams } = await createCompetition(marcus, { teams: 1, players: [[omar]], fields });
  const members = `${path}/teams/${teams[0]!.id}/members`;
  const status = CompetitionTeamMemberStatus.Invited;
  await omar.send('POST', members, {
    members: [ida, linh].map((player) => ({ player_id: player.id, status })),
  });
  await openPage(joinUri(id), { user: 'ida' });

  // The button is found before linh joins, so ida answers from a page that was drawn while a place
  // was still free.
  const accept = await screen.findByText('Accept');
  // Without a status in the request, linh joins outright and takes the second place.
  await linh.send('POST', members, { members: [{ player_id: linh.id }] });
  await fireEvent.press(accept);
  await screen.findByText('This team is full.');
  // The message explains the refusal, and the card must then show the team as full in place of the
  // button.
  await screen.findByText('Full');
  expect(screen.queryByText(/You're on/)).toBeNull();
});

test('a request to join a team can be withdrawn after registration has closed', async () => {
  const [marcus, ida] = [await as('marcus'), await as('ida')];
  const { id, path, teams } = await createCompetition(marcus, { teams: 2 });
  const status = CompetitionTeamMemberStatus.Requested;
  await ida.send('POST', `${path}/teams/${teams[0]!.id}/members`, {
    members: [{ player_id: ida.id, status }],
  });
  // The order matters: the request has to exist before registration is locked.
  await marcus.send('PUT', `${path}/lock_registration`, { lock_registration: true });
  await openPage(joinUri(id), { user: 'ida' });
  // The button is found by its accessible label, which includes the team's name and so tells the
  // cards apart.
  await fireEvent.press(await screen.findByLabelText('Cancel request: Team 1'));
  await waitFor(async () => expect((await loadCompetition(marcus, id)).team_members).toEqual([]));
  // With registration closed, the other team is not offered to her.
  expect(screen.queryByText('Team 2')).toBeNull();
});

test('an accepted invitation leads to the team, beneath what the user has opened since', async () => {
  const [marcus, ida, omar] = [await as('marcus'), await as('ida'), await as('omar')];
  const { id, path, teams } = await createCompetition(marcus, { teams: 1, players: [[omar]] });
  const members = [{ player_id: ida.id, status: CompetitionTeamMemberStatus.Invited }];
  await omar.send('POST', `${path}/teams/${teams[0]!.id}/members`, { members });
  await openPage(joinUri(id), { user: 'ida' });
  await fireEvent.press(await screen.findByText('Accept'));
  // The model leaves for the team only when this message goes away, which gives the test time to
  // open another page first.
  await screen.findByText(i18n.s('JoinCompetitionOverlay:accepted'));
  const profile = `/overlays/players/${omar.id}`;
  // Puts a profile on top while the join page is still open beneath it.
  await act(() => stores.services.navigation.post(profile));
  const team = `/overlays/competitions/competition-detail/${id}/participants/your_team`;
  // The team page has taken the place of the join page, and the profile is still last in the list,
  // so the user is not pulled away from it.
  await waitFor(() => expect(stores.states.navigation.allUris).toEqual([team, profile]));
});

// Each row gives the name of the case, whether ida is invited, and the choices she should see. The
// choices must be in the order of the list called all below, since the filter keeps that order.
test.each([
  ['an invited player', true, ['Join as a free agent', 'Create a team', 'Join as a spectator']],
  ['anybody else', false, ['Join as a spectator']],
])('with registration closed, %s gets the choices that the server accepts', async (_, isInvited, choices) => {
  const [marcus, ida] = [await as('marcus'), await as('ida')];
  const { id, path } = await createCompetition(marcus, { teams: 1, state: 'locked' });
  // The organiser adds ida as a participant, which is what keeps the other ways to join open for
  // her after the lock.
  if (isInvited) await marcus.send('POST', `${path}/participants`, { reference_id: ida.id });
  await openPage(joinUri(id), { user: 'ida' });
  // Both cases offer this choice, so it shows that the page is ready before the missing ones are
  // checked.
  await screen.findByText('Join as a spectator');
  const all = ['Join as a free agent', 'Create a team', 'Join as a spectator'];
  expect(all.filter((name) => screen.queryByText(name))).toEqual(choices);
});
