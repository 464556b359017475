/*
 * Checks that the actions a match offers to a viewer are the expected ones and that none of them
 * is refused. For each row of the table a match is brought into a state through the API, loaded
 * into the stores as the signed-in viewer, and passed to the match menu, the menu of side 1 and
 * the footer. The set-up runs inside the callbacks given to `tryOffered`, so each run works on a
 * competition of its own and no action spoils the next.
 */
import { render } from '@testing-library/react-native';
import {
  CompetitionDrawFormatType,
  CompetitionMatchTeamStatus,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionStatus,
  CompetitionTeamStatus,
} from 'contract';
import { createCompetition, loadCompetition, playMatches } from '../../../../test/api/competitions';
import { tryOffered } from '../../../../test/offeredActions';
import { as, signIn } from '../../../../test/pages';
import stores from '~/stores';
import type { MatchViewProps } from './CompetitionMatchDetailModel';
import { CompetitionMatchDetailFooter } from './page/CompetitionMatchDetailFooter';
import { showMatchMenu, showTeamMenu } from './page/menus';

/**
 * Two groups with one winner each: the six teams play in pools first, and the two winners meet
 * afterwards.
 */
const POOLS = { draw_format: CompetitionDrawFormatType.SinglePoolPlay, num_groups: 2, num_winners: 1 };

/**
 * Each state is reached from a newly started competition, so "new" needs no request of its own.
 */
type State = 'new' | 'scored' | 'final' | 'team out' | 'forfeited' | 'removed';

/** The first match of a competition that Marcus runs and Hạnh referees. With `hasPlayoffs` all others are final. */
async function setUp(state: State, hasPlayoffs: boolean) {
  // These two clients only prepare the data. Whose actions are tested depends on `signIn` in the
  // test.
  const [marcus, hanh] = [await as('marcus'), await as('hanh')];
  const { id, path } = await createCompetition(
    marcus,
    hasPlayoffs ? { teams: 6, format: POOLS } : { teams: 2 },
  );
  const referee = await hanh.send('POST', `${path}/participants`, {
    role: CompetitionParticipantRole.FreeAgent,
    status: CompetitionParticipantStatus.Approved,
  });
  // Being a referee is a flag on an existing participant, so the participant has to be created
  // first to supply the id.
  await marcus.send('PUT', `${path}/participants/${referee.id}`, { is_referee: true });
  await marcus.send('PUT', `${path}/status`, { status: CompetitionStatus.Started });
  // Matches whose teams are not yet known are passed over, since the later steps need both sides.
  const first = (await loadCompetition(marcus, id)).matches.find(
    (match) => match.team1_id && match.team2_id,
  )!;
  // Forfeit and removal differ only in the last part of the path and in the body.
  const change = (what: string, body: object) =>
    marcus.send('PUT', `${path}/matches/${first.id}/${what}`, body);
  if (state === 'scored')
    await marcus.send('PUT', `/competitions/scores/${first.scores[0]!.id}`, {
      team1_score: 11,
      team2_score: 5,
    });
  // "team out" passes through this step and the next: the match is played to its end first, and
  // only then does its first team forfeit the competition.
  if (state === 'final' || state === 'team out')
    await playMatches(marcus, id, ({ id: matchId }) => matchId === first.id);
  if (state === 'team out')
    await marcus.send('PUT', `${path}/teams/${first.team1_id}`, { status: CompetitionTeamStatus.Forfeit });
  if (state === 'forfeited') await change('forfeit', { team1_status: CompetitionMatchTeamStatus.Forfeit });
  if (state === 'removed') await change('removal', { is_removed: true });
  // Plays all matches but the first, so that later results already exist when the actions on the
  // first are tried.
  if (hasPlayoffs) await playMatches(marcus, id, ({ id: matchId }) => matchId !== first.id);
  // Loaded last, so that the models contain all the changes made above.
  const competition = (await stores.services.competitions.competition.loadCompetitionById(id)).model!;
  const match = competition.matches.find(({ matchId }) => matchId === first.id)!;
  // The cast hides that `model` is absent. The code under test can use only the competition and
  // the match.
  return { competition, match } as MatchViewProps;
}

// prettier-ignore
const MATCHES: [state: State, hasPlayoffs: boolean, viewer: string, offered: string][] = [
  ['new', false, 'marcus', 'Share match, Manage games, Remove match, Forfeit match'],
  ['scored', false, 'marcus', 'Share match, Manage games, Clear scores and stats > Clear, Remove match, Forfeit match > Forfeit match, Finalize match'],
  ['scored', false, 'hanh', 'Share match, Manage games, Clear scores and stats > Clear'],
  ['final', false, 'marcus', 'Share match, Manage games, Remove match, Reopen match'],
  ['team out', false, 'marcus', 'Share match, Manage games, Remove match, Reopen match > Reopen match'],
  ['forfeited', false, 'marcus', 'Share match, Manage games, Remove match, Undo forfeit'],
  ['removed', false, 'marcus', 'Share match, Manage games, Restore match'],
  ['final', true, 'marcus', 'Share match, Manage games, Final · Team 1 vs Team 2'],
  ['forfeited', true, 'marcus', 'Share match, Manage games'],
  ['removed', true, 'marcus', 'Share match, Manage games'],
];

test.each(MATCHES)(
  'the server carries out all that a match offers: %s, with later matches: %s, to %s',
  async (state, hasPlayoffs, viewer, expected) => {
    // Must come before the set-up, which loads the competition through the stores of the signed-in
    // user.
    await signIn(viewer);
    const all = [
      await tryOffered(async () => showMatchMenu(await setUp(state, hasPlayoffs), () => {})),
      await tryOffered(async () => showTeamMenu(await setUp(state, hasPlayoffs), 1)),
      await tryOffered(
        async () =>
          void (await render(<CompetitionMatchDetailFooter {...await setUp(state, hasPlayoffs)} />)),
      ),
    ];
    // Comparing with an empty list, not a count, makes a failure name the refused actions.
    expect(all.flatMap(({ refused }) => refused)).toEqual([]);
    // The order is match menu, team menu, footer. In the second row "Remove match" ends the first,
    // "Forfeit match" is the second and "Finalize match" comes from the footer.
    expect(all.flatMap(({ offered }) => offered).join(', ')).toBe(expected);
  },
);
