/*
 * Exercises the match pages from the screen down to the stored data. A test sets up a competition
 * over the API, opens a page as one of its users, presses what that user would press, and then
 * checks the screen or loads the competition again. Failures are provoked by registering a fault
 * just before the press that should meet it. The helpers at the top cover pressing, failing and
 * creating a match.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import {
  CompetitionMatchParticipantStatus,
  CompetitionParticipantReferenceType,
  CompetitionParticipantStatus,
  CompetitionParticipantType,
  CompetitionStatContextType,
  CompetitionStatus,
  CompetitionTeamStatus,
} from 'contract';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { createCompetition, loadCompetition } from '../../../../test/api/competitions';
import { as, dev, openPage } from '../../../../test/pages';

/**
 * Waits until at least one element fits, then presses the last, since a name can occur more than
 * once on the screen.
 */
const press = async (name: string | RegExp, role = 'button') =>
  fireEvent.press((await screen.findAllByRole(role, { name })).at(-1)!);
/**
 * The fault answers one matching PUT with a 500 and is then used up, so a second try goes through.
 */
const failOnce = (path: string) => dev('PUT', 'faults', [{ method: 'PUT', path, status: 500, times: 1 }]);
const failure = () => screen.findByText(i18n.s('common:error_occurs'));

/** Ida against Omar, in a competition that Marcus runs. */
async function createMatch(options: Parameters<typeof createCompetition>[1] = {}) {
  // The first user creates the competition and is its organiser, and the other two make up one
  // team each. The options are spread last, so a test can override the state, the teams or the
  // players.
  const [marcus, ida, omar] = [await as('marcus'), await as('ida'), await as('omar')];
  const players = [[ida], [omar]];
  const competition = await createCompetition(marcus, { state: 'started', teams: 2, players, ...options });
  const match = competition.matches[0]!;
  return {
    marcus,
    competition,
    match,
    ofIda: competition.participants.find(({ reference_id }) => reference_id === ida.id)!,
    uri: `/overlays/matches/competition-match-detail/${competition.id}/${match.id}`,
    // Loads from the API on each call, so a test compares with what was stored, not with what the
    // page shows.
    saved: async () => (await loadCompetition(marcus, competition.id)).matches[0]!,
  };
}

test('a rejected availability is rolled back, and the next one is saved', async () => {
  const { uri, saved } = await createMatch();
  await openPage(uri, { user: 'ida' });
  // Registered after the page has opened, so the press on "No" is what meets it.
  await failOnce('/competitions/*/matches/*/participants/*');
  await press('No');
  await failure();
  // There was no answer before, so rolling back means that no button is selected.
  await waitFor(() => expect(screen.queryByRole('button', { selected: true })).toBeNull());

  await press('Yes');
  await screen.findByRole('button', { name: 'Yes', selected: true });
  const status = CompetitionMatchParticipantStatus.Available;
  // An array has to match in length too, so this also proves that the rejected answer left no
  // second row behind.
  await waitFor(async () => expect((await saved()).participants).toMatchObject([{ status }]));
});

// The names are stored on the way to saving the court, so the test looks at both the match and the
// theme.
test('the first court stores the default names, and a rejected court is rolled back', async () => {
  const { uri, saved, marcus, competition } = await createMatch();
  await openPage(uri, { user: 'marcus' });
  await press('Set court');
  // Aimed at the request that saves the match.
  await failOnce('/competitions/*/matches/*');
  await press('Court 2');
  await failure();
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Court 2', selected: true })).toBeNull());

  await press('Court 1');
  await screen.findByText('Court 1 • change');
  // The first court is stored as 0, which must not be mistaken for having no court.
  await waitFor(async () => expect((await saved()).sublocation_idx).toBe(0));
  expect((await loadCompetition(marcus, competition.id)).theme.sublocation_labels).toHaveLength(4);
});

// The scores are 11 and 5, different on purpose, so that a swap shows.
test('swapping the sides swaps the scores, and clearing them empties the open stats tab', async () => {
  const { uri, marcus, match, ofIda } = await createMatch();
  const set = match.scores[0]!;
  await marcus.send('PUT', `/competitions/scores/${set.id}`, { team1_score: 11, team2_score: 5 });
  await openPage(uri, { user: 'marcus' });
  // The text runs together: 11, "Game 1", 5. After the swap it reads 5, "Game 1", 11.
  expect(await screen.findByRole('button', { name: /Game 1/ })).toHaveTextContent('11Game 15');
  await press('Swap sides');
  expect(screen.getByRole('button', { name: /Game 1/ })).toHaveTextContent('5Game 111');

  // Sent past the open page, so the 37 found below shows that the page picks up changes made
  // elsewhere.
  await marcus.send('PUT', '/competitions/stats', {
    context_type: CompetitionStatContextType.CompetitionParticipant,
    context_id: ofIda.id,
    score_id: set.id,
    sport_stat_id: stores.states.competitions.getCompetitionById(ofIda.competition_id)!.sport!.stats[0]!.id,
    diff: 37,
  });
  await press('Stats', 'tab');
  await screen.findAllByText('37');
  await press('More');
  await fireEvent.press(await screen.findByText('Clear scores and stats'));
  await press('Clear');
  // The stats tab is still open, so it has to empty itself without being opened again.
  await screen.findByText('No stats yet');
});

test('a set without points asks the organiser for the score, and a final match says why it takes no set', async () => {
  const { uri, marcus, competition, match } = await createMatch();
  await openPage(uri, { user: 'marcus' });
  await screen.findByRole('button', { name: 'Game 1 Enter the score' });
  const points = { team1_score: 11, team2_score: 5 };
  // The set gets its points before the match is finalized.
  await marcus.send('PUT', `/competitions/scores/${match.scores[0]!.id}`, points);
  const finalization = { is_finalized: true };
  await marcus.send('PUT', `${competition.path}/matches/${match.id}/finalization`, finalization);
  // The button can still be pressed on a final match, and the press brings up the reason.
  await press('Add game');
  await screen.findByText('This match is final.');
});

// One label for a hidden player and no trace of the opponent's name: the other side is still
// counted but not revealed.
test('a hidden roster shows a player only their own side', async () => {
  const { uri, marcus, competition } = await createMatch({ state: 'open' });
  await marcus.send('PUT', `${competition.path}/hide-roster`, { hide_roster: true });
  await openPage(uri, { user: 'ida' });
  await press('Team', 'tab');
  await screen.findByRole('button', { name: /Ida/ });
  expect(screen.getAllByLabelText('Hidden player')).toHaveLength(1);
  expect(screen.queryByText(/Omar/)).toBeNull();
});

test("a reserved spot keeps what was typed after a failure, and renames its single player's team", async () => {
  const marcus = await as('marcus');
  // One player per team, so the team and its player are shown under one name.
  const fields = {
    participant_type: CompetitionParticipantType.SinglePlayer,
    participant_max_size: 1,
    gender: 'C',
  };
  const { id, path } = await createCompetition(marcus, { teams: 0, fields });
  // The order matters: the membership needs the ids of both the spot and the team, and the team is
  // confirmed once its member is in.
  for (const name of ['Spot A', 'Spot B']) {
    const spot = await marcus.send('POST', `${path}/participants`, {
      reference_type: CompetitionParticipantReferenceType.Reserved,
      external_reference: JSON.stringify({ name }),
    });
    const members = [{ competitionParticipantId: spot.id, status: CompetitionParticipantStatus.Approved }];
    const team = await marcus.send('POST', `${path}/teams`, { name });
    await marcus.send('POST', `${path}/teams/${team.id}/members`, { members });
    await marcus.send('PUT', `${path}/teams/${team.id}`, { status: CompetitionTeamStatus.Confirmed });
  }
  const { matches } = await loadCompetition(marcus, id);
  await openPage(`/overlays/matches/competition-match-detail/${id}/${matches[0]!.id}`, { user: 'marcus' });
  await press('Options for Spot A');
  await fireEvent.press(await screen.findByText('Set availability'));
  await press('Edit');
  await fireEvent.changeText(await screen.findByLabelText('Name'), 'Robin');
  // Coed is not a gender that a person can have, so nothing is preset.
  expect(screen.getByRole('button', { name: 'Save' })).toBeDisabled();
  await press(i18n.s('common:player_gender.F'), 'radio');

  // The fault hits the first save, and the typed name must survive it in the open form.
  await failOnce('/competitions/*/participants/*');
  await press('Save');
  await screen.findAllByText(i18n.s('common:error_occurs'));
  expect(screen.getByLabelText('Name')).toHaveDisplayValue('Robin');

  // A press right after the last one is taken for a double tap, so it may need another.
  await waitFor(async () => {
    // The button is queried, not required, since it disappears with the form. The block repeats
    // until the name field is gone, which is the sign that the save went through.
    const save = screen.queryByRole('button', { name: 'Save' });
    if (save) await fireEvent.press(save);
    expect(screen.queryByLabelText('Name')).toBeNull();
  });
  const { teams, participants } = await loadCompetition(marcus, id);
  // Sorted, so the order in which teams are returned doesn't matter. The second spot keeps its
  // name, which shows that the rename touched one team.
  expect(teams.map(({ name }) => name).toSorted()).toEqual(['Robin', 'Spot B']);
  // The reference was sent as a JSON string and comes back as an object, now with the gender
  // picked in the form.
  expect(participants.map((each) => each.external_reference)).toContainEqual({ name: 'Robin', gender: 'F' });
});

test('a removed match can be restored only until the competition ends', async () => {
  const { marcus, competition, match } = await createMatch({ teams: 3 });
  // Removed before the page opens, so the list of removed matches is there from the start.
  await marcus.send('PUT', `${competition.path}/matches/${match.id}/removal`, { is_removed: true });
  await openPage(`${competition.uri}/matches`, { user: 'marcus' });
  await fireEvent.press((await screen.findAllByText(/^Removed matches/))[0]!);
  await screen.findByText('Restore');
  await marcus.send('PUT', `${competition.path}/status`, { status: CompetitionStatus.Ended });
  // The status was changed over the API, so the store is reloaded to learn of it. `act` lets the
  // resulting renders finish before the check, which doesn't wait.
  await act(() => stores.services.competitions.competition.loadCompetitionById(competition.id));
  expect(screen.queryByText('Restore')).toBeNull();
});
