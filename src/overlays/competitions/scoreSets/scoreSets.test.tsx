/*
 * Drives the set editor, the sheet for managing sets and the line-up sheets through rendered
 * pages, and checks the outcome on the server as well as on the screen. Each test creates its own
 * doubles competition and opens a page as one of its users. Changes sent straight to the server do
 * not pass through the page, so the tests reload the competition before they look at the screen
 * again.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { CompetitionMatchTeamStatus, CompetitionScoreType, sportsById } from 'contract';
import { noReply } from '~/common/http';
import stores from '~/stores';
import { createDoubles } from '../../../../test/api/doubles';
import { as, dev, openPage } from '../../../../test/pages';
import { setMenu } from './setMenu';
import { addSet } from './sets';
import { UpsertScoreModel } from './UpsertScoreModel';

jest.mock('~/components/ui/sheets');

const VOLLEYBALL = 6;
/**
 * Several buttons can share a name, and the last one in the rendered tree is pressed. The query
 * rejects when there is none, so the assertion on the result holds.
 */
const press = async (name: string | RegExp) =>
  fireEvent.press((await screen.findAllByRole('button', { name })).at(-1)!);
/**
 * Narrows queries to one labelled column, since texts such as "Assign players" can appear on both
 * sides.
 */
const column = (team: string) => within(screen.getByLabelText(team));
/**
 * Wrapped in act because the store update re-renders the mounted page.
 */
const reload = (id: string) => act(() => stores.services.competitions.competition.loadCompetitionById(id));

describe('the set editor', () => {
  test('with the sides swapped, points and line-ups go to the team that is shown', async () => {
    const { editorUri, points, sets, linh, lineUpEntry } = await createDoubles(as);
    await openPage(editorUri, { user: 'marcus' });
    await screen.findByLabelText('Team 1: 0');
    // The anchors leave out longer texts such as "Team 1: 0", so only the names are read, in the
    // order they are rendered.
    const order = () => screen.getAllByText(/^Team \d$/).map(({ props }) => props.children);
    const before = order();
    await press('Swap sides');
    expect(order()).toEqual(before.toReversed());

    // Pressed after the swap, when Team 2 stands first. The expected [0, 1] shows that points are
    // stored by team number, not by position on the screen.
    await press('Increase: Team 2');
    await waitFor(async () => expect(await points()).toEqual([0, 1]));
    await fireEvent.press(column('Team 2').getByText('Assign players'));
    await fireEvent.press(await screen.findByRole('checkbox', { name: /Linh/ }));
    await press('Assign');
    await waitFor(() => expect(column('Team 2').getByText(/Linh/)).toBeTruthy());
    expect((await sets())[0]!.participants).toMatchObject([lineUpEntry(linh)]);
  });

  test('a captain may assign only their own side, and opening a set does not start it', async () => {
    const { editorUri, points } = await createDoubles(as);
    await openPage(editorUri, { user: 'ida' });
    await screen.findByLabelText('Team 1: 0');
    await press('Swap sides');
    expect(column('Team 1').getByText('Assign players')).toBeTruthy();
    expect(column('Team 2').getByText('No players assigned')).toBeTruthy();
    // An immediate query proves absence only because the waits above have shown that the editor is
    // there.
    expect(screen.queryByRole('button', { name: /Increase|More|Timer|Aces/ })).toBeNull();
    // Null is a set that has not been started, as opposed to 0, so merely opening the page must
    // leave both values null.
    expect(await points()).toEqual([null, null]);
  });

  test('a connection that hangs does not keep the scorer waiting', async () => {
    const { editorUri, points } = await createDoubles(as);
    const { api } = stores.services.competitions.score;
    // Only the first read hangs, on a promise that never settles. Later calls reach the real
    // method, and the point must be stored regardless.
    jest.spyOn(api, 'getScore').mockReturnValueOnce(new Promise(() => {}));
    await openPage(editorUri, { user: 'marcus' });
    await press('Increase: Team 1');
    await waitFor(async () => expect(await points()).toEqual([1, 0]));
  });

  test('other sports list every member, whose stats are read-only for a player', async () => {
    // Volleyball is no racquet sport, so the model passes on all members and the list gets no
    // footer with assign links.
    const { editorUri } = await createDoubles(as, { fields: { sport_id: VOLLEYBALL } });
    await openPage(editorUri, { user: 'omar' });
    // Pressing a member opens the panel, where the stats are then looked for.
    await press(/Linh/);
    expect(await screen.findByText('Kills')).toBeTruthy();
    expect(screen.queryByRole('button', { name: /Increase|Assign/ })).toBeNull();
  });

  test('one against one has a stats table, and a forfeit ends all entry', async () => {
    // A single player on each side is what brings up the stats table in place of the rosters.
    const players = [[await as('ida')], [await as('linh')]];
    const { editorUri, marcus, competition, match } = await createDoubles(as, { players });
    await openPage(editorUri, { user: 'marcus' });
    await press(/Increase: Aces, Ida/);
    const summary = () => marcus.send('GET', `/competitions/stats/summary?competition_id=${competition.id}`);
    // The summary names stats by id, so the id is looked up by key in the contract.
    const aces = sportsById.get(competition.sport_id)!.stats.find(({ key }) => key === 'aces')!;
    await waitFor(async () =>
      expect(await summary()).toMatchObject([{ sport_stat_id: aces.id, participants: [{ value: 1 }] }]),
    );
    // Sent past the page, which still offers entry until the reload below.
    await marcus.send('PUT', `${competition.path}/matches/${match.id}/forfeit`, {
      team1_status: CompetitionMatchTeamStatus.Forfeit,
    });
    await reload(competition.id);
    expect(screen.queryByRole('button', { name: /Increase/ })).toBeNull();
  });

  test('the menu follows the line-up and the state of the match', async () => {
    const { editorUri, marcus, ida, assign, competition, match, scoreId } = await createDoubles(as);
    await openPage(editorUri, { user: 'marcus' });
    await screen.findByLabelText('Team 1: 0');
    // A second model on the same ids lets the test read the menu without opening it. Only the
    // texts are read, so the empty callback is not run.
    const model = new UpsertScoreModel({ competitionId: competition.id, matchId: match.id, scoreId });
    const menu = () => setMenu(model, () => {}).map(({ text }) => text);
    // There is no option to clear yet, as the set has no participants.
    expect(menu()).toEqual(['Assign players', 'Rename game', 'Mark as tiebreaker', 'Remove game']);
    await assign(marcus, [ida]);
    await marcus.send('PUT', `/competitions/scores/${scoreId}`, { team1_score: 11 });
    await marcus.send('PUT', `${competition.path}/matches/${match.id}/finalization`, { is_finalized: true });
    await reload(competition.id);
    // The finalised match drops the three options that depend on isCompleted, and the player
    // assigned above brings in the one to clear.
    expect(menu()).toEqual(['Assign players', 'Clear all assigned players']);
  });
});

test('managing sets adds and removes at once, and keeps typed names until they are saved', async () => {
  const { ids, sets, competition } = await createDoubles(as);
  await openPage(`/overlays/competitions/manage-score-sets/${ids}`, { user: 'marcus' });
  await reload(competition.id);
  await press('Add game');
  // Typed with spaces around it to show later that the field keeps them and the stored name does
  // not.
  await fireEvent.changeText(await screen.findByPlaceholderText('Game 2'), ' Mixed doubles ');
  await press('Remove game: Game 1');
  await press('Confirm');
  // One set is left, the new one. Its label is still null because the typed name has not been
  // saved.
  await waitFor(async () => expect(await sets()).toMatchObject([{ label: null }]));

  await dev('PUT', 'faults', [{ method: 'PUT', path: '/competitions/scores/*', status: 500, times: 3 }]);
  await press('Save');
  await screen.findByText(/Something went wrong/);
  // The failed save must leave the text as typed. The next one goes through and stores it trimmed.
  expect(screen.getByDisplayValue(' Mixed doubles ')).toBeTruthy();
  await press('Save');
  await waitFor(() => expect(screen.queryByText('Manage games')).toBeNull());
  expect(await sets()).toMatchObject([{ label: 'Mixed doubles' }]);
});

describe('the line-ups of a match', () => {
  const uri = (ids: string) => `/overlays/competitions/match-assign-players/${ids}/1`;

  test('confirming keeps what a captain saved meanwhile, and a failure keeps the choices', async () => {
    const { ids, sets, competition, omar, linh, assign, lineUpEntry } = await createDoubles(as);
    await openPage(uri(ids), { user: 'marcus' });
    await fireEvent.press(within(await screen.findByLabelText('Game 1, Team 1')).getByText('Assign players'));
    await fireEvent.press(await screen.findByRole('checkbox', { name: /Omar/ }));
    await press('Assign');
    await screen.findByText('Adjust');
    // A choice made in the picker is only held on the sheet, and the server has nothing until it
    // is confirmed.
    expect((await sets())[0]!.participants).toEqual([]);
    // Linh saves the other side's line-up while this sheet is open, so confirming Omar must add to
    // it and not replace it.
    await assign(linh, [linh]);
    await reload(competition.id);

    await dev('PUT', 'faults', [{ method: 'PUT', path: '/competitions/scores/*', status: 500 }]);
    await press('Confirm players');
    await screen.findByText(/Something went wrong/);
    await press('Confirm players');
    await waitFor(() => expect(screen.queryByText('Confirm players')).toBeNull());
    const { participants } = (await sets())[0]!;
    expect(participants).toHaveLength(2);
    // The order does not matter, and the length of 2 checked above rules out a lost or doubled
    // entry.
    expect(participants).toEqual(expect.arrayContaining([lineUpEntry(omar), lineUpEntry(linh)]));
  });

  test('an organiser clears every set after confirmation', async () => {
    const { ids, sets, marcus, ida, linh, assign } = await createDoubles(as);
    await assign(marcus, [ida, linh]);
    await openPage(uri(ids), { user: 'marcus' });
    await press('More');
    await press('Clear all assigned players');
    await press('Clear');
    await screen.findByText('Cleared');
    // Looks at both ends together: no line-up is left to adjust on the screen, and none is stored.
    expect([screen.queryByText('Adjust'), (await sets())[0]!.participants]).toEqual([null, []]);
  });

  test("before the start, a hidden roster hides the other side's line-up", async () => {
    const { ids, marcus, ida, linh, assign, competition } = await createDoubles(as, { state: 'locked' });
    await assign(marcus, [ida, linh]);
    await marcus.send('PUT', `${competition.path}/matches/reveal-draw`, { reveal_draw: true });
    await marcus.send('PUT', `${competition.path}/hide-roster`, { hide_roster: true });
    await openPage(uri(ids), { user: 'ida' });
    expect(await screen.findByText(/Ida/)).toBeTruthy();
    // Ida sees her own name, while the entry of the other side remains visible without Linh's.
    expect(column('Game 1, Team 2').getByText('Hidden player')).toBeTruthy();
    expect(screen.queryByText(/Linh/)).toBeNull();
  });
});

test('golfers enter the holes that each side has won, and break a tie by extra holes', async () => {
  const GOLF = 43;
  const { competition, editorUri, ids, marcus, sets } = await createDoubles(as, {
    fields: { sport_id: GOLF },
  });
  await openPage(editorUri, { user: 'marcus' });
  await screen.findByRole('heading', { name: 'Holes won' });
  await press('Team 1: 0');
  await screen.findByText('Enter the holes won');
  await openPage(`/overlays/matches/competition-match-detail/${ids}`, { user: 'marcus' });
  const { Standard, Tiebreaker } = CompetitionScoreType;
  const types = async () => (await sets()).map(({ score_type }) => score_type);
  // One score exists already, so nextSet answers with a tiebreaker in this sport.
  await press('Add extra holes');
  await waitFor(async () => expect(await types()).toEqual([Standard, Tiebreaker]));
  await screen.findByRole('button', { name: /Extra holes/ });

  // Whoever removes the score can enter it anew.
  for (const { id } of await sets()) await marcus.send('DELETE', `/competitions/scores/${id}`);
  // The scores were deleted past the page, which needs the reload before it can offer to add one.
  await reload(competition.id);
  await press('Add score');
  // With no scores left, nextSet begins again with a standard one.
  await waitFor(async () => expect(await types()).toEqual([Standard]));
});

test('a set that was added although the response got lost is not added again', async () => {
  const { editorUri, competition, match, sets } = await createDoubles(as);
  await openPage(editorUri, { user: 'marcus' });
  await screen.findByLabelText('Team 1: 0');
  const { api } = stores.services.competitions.score;
  // Bound before the spy takes its place, so the mock below can still reach the real method.
  const create = api.createScore.bind(api);
  // The server stores the set but the caller gets no reply, so addSet reports a failure and
  // remembers the id.
  jest.spyOn(api, 'createScore').mockImplementationOnce(async (score) => {
    await create(score);
    return noReply();
  });
  // addSet remembers ids by match object, so each call must be given this same one.
  const held = stores.states.competitions.getCompetitionById(competition.id)!;
  const stored = held.matches.find(({ id }) => id === match.id)!;
  const before = (await sets()).length;
  await act(async () => {
    expect((await addSet(stored)).isSuccess).toBe(false);
    // The retry sends the remembered id, which is why the server then holds one more set and not
    // two.
    expect((await addSet(stored)).isSuccess).toBe(true);
    expect(await sets()).toHaveLength(before + 1);
    // The success above dropped the remembered id, so this call creates another set.
    await addSet(stored);
    expect(await sets()).toHaveLength(before + 2);
  });
  await reload(competition.id);
});
