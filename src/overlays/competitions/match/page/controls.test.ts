/*
 * Tables of situations run through the rules for the footer, the menus, later scores, score entry
 * and the availability question. matchIn builds a competition from a situation and raw match
 * records, and hands back the first match as the one under test; the others are there to come
 * before, after or beside it. The main table is crossed with the roles, so each state is tried for
 * an admin, three kinds of referee and three users who get no controls. Each call of matchIn also
 * redirects the store's lookup to its own competition, so finish with one match before building
 * the next.
 */
import {
  CompetitionDrawFormatType as Draw,
  CompetitionMatchSourceType,
  CompetitionMatchStatus,
  CompetitionMatchTeamStatus,
  CompetitionParticipantReferenceType,
  CompetitionParticipantStatus,
  CompetitionParticipantType,
  CompetitionPointCalculationType,
  CompetitionStage,
  CompetitionStatus,
  CompetitionTeamStatus,
  DUPRIntegrationStatus,
  MatchIntegrationType,
} from 'contract';
import stores from '~/stores';
import type { Wire } from '~/stores/base';
import { competitionWith, NOW, type Situation } from '../../../../../test/records/competitionSituations';
import { isAskedForAvailability } from '../availability/availability';
import { canUpdateScore, footerAction, hasLaterScores, matchMenuEntries, teamMenuEntries } from './controls';

const { Open, Started, Ended } = CompetitionStatus;
const { Playoff, Consolation } = CompetitionStage;
const { Bye, Forfeit } = CompetitionMatchTeamStatus;

/**
 * Each pair is one set with team 1 first: sets([11, 5], [5, 11]) makes s0 and s1, level at one set
 * each and at 16 points each.
 */
const sets = (...scores: [number, number][]) => ({
  scores: scores.map(([team1_score, team2_score], index) => ({ id: `s${index}`, team1_score, team2_score })),
});
/**
 * A result without a final status, so the footer offers 'finalize'. As a later match it supplies
 * the scores that are at stake.
 */
const won = sets([11, 5]);
/**
 * The same result once it is final, which is what swaps 'finalize' for 'unfinalize' or 'seeLater'.
 */
const final = { ...won, status: CompetitionMatchStatus.Completed };
/**
 * Such a match stands outside the bracket's flow even with a playoff stage, so it may be edited
 * and removed where a generated bracket match may not.
 */
const byHand = { source_type: CompetitionMatchSourceType.User };
const knockout = { draw_format: Draw.SingleElimination };
/**
 * In rows with this format a match without a stage is a pool match, and one placed with `at`
 * belongs to a bracket that the pools seed.
 */
const pools = { draw_format: Draw.SinglePoolPlay };
/**
 * Points can overrule sets: 11–9, 11–9, 0–4 is level at 22 points each although team 1 took two
 * sets, while 11–2, 9–11 is level in sets but won by 20 to 13.
 */
const byPoints = { point_calculation_type: CompetitionPointCalculationType.TotalScores };
/**
 * Matches 1 and 2 of a round lead to match 1 of the next, and 3 and 4 to match 2, so at(1, 3) goes
 * on to at(2, 2). A second match in the last round is the third-place match, which also follows
 * from round 1. That is why some rows add an empty at(3, 1): it makes round 2 a semi-final, and
 * at(2, 2) is then just the other half.
 */
const at = (round: number, number: number, stage: CompetitionStage = Playoff) => ({ stage, round, number });

/** The first of the matches, team t1 against t2, in a started round robin unless `situation` says otherwise. */
function matchIn(situation: Situation, ...matches: Wire[]) {
  // The spreads come after the defaults, so a situation can replace the status and a match can
  // swap its teams or set one to null.
  const competition = competitionWith({
    status: Started,
    ...situation,
    matches: matches.map((match, index) => ({
      id: `m${index}`,
      competition_id: 'c1',
      team1_id: 't1',
      team2_id: 't2',
      ...match,
    })),
  });
  // Answers any id with this competition, and a later call replaces the answer.
  jest.spyOn(stores.states.competitions, 'getCompetitionById').mockReturnValue(competition);
  return { competition, match: competition.matches[0]! };
}

/**
 * Adds one refereeing entry to the match, for a person or a team. 'p1' is the user's own
 * participant, so an entry for 'p2' gives the user no rights.
 */
const refereeing = (who: Wire) => ({ participants: [{ id: 'e1', is_referee: true, ...who }] });
/**
 * Works through the user's own participant record, where an empty `own` means taking part without
 * a role and no `own` at all means a visitor.
 */
const admin = { own: { is_admin: true } };

/** Each role is a part of the competition and a part of the match. */
const ROLES: Record<'admin' | 'referee' | 'other', [string, Situation, Wire?][]> = {
  admin: [['an admin', admin]],
  referee: [
    ['a referee of the competition', { own: { is_referee: true } }],
    ['the referee of the match', { own: {} }, refereeing({ competition_participant_id: 'p1' })],
    [
      'a member of the refereeing team',
      { memberships: [{ team_id: 't3' }] },
      refereeing({ competition_team_id: 't3' }),
    ],
  ],
  other: [
    ['a captain', { memberships: [{ is_captain: true }] }],
    ['a spectator beside a personal referee', { own: {} }, refereeing({ competition_participant_id: 'p2' })],
    ['a visitor beside a refereeing team', {}, refereeing({ competition_team_id: 't3' })],
  ],
};

// The admin's controls are "footer | header menu | menu of side 1"; the last column is the referee's header menu.
// Everybody has "share", and nobody but an admin has a footer or a team menu.
// prettier-ignore
const STATES: [state: string, competition: Situation, matches: Wire[], admin: string, referee: string][] = [
  ['before registration', { status: Open, registration_start: NOW + 60 }, [{}], '- | sets remove | -', 'sets'],
  ['before the start', { status: Open }, [won], 'start | sets remove | -', 'sets'],
  ['not played', {}, [{}], '- | sets remove | forfeit', 'sets'],
  ['with a line-up', {}, [{ scores: [{ id: 's', participants: [{ team_number: 1 }] }] }], '- | sets clearLineUps remove | forfeit', 'sets clearLineUps'],
  ['scored', {}, [won], 'finalize | sets clearScores remove | forfeit', 'sets clearScores'],
  ['drawn', {}, [sets([11, 5], [5, 11])], 'finalize | sets clearScores remove | forfeit', 'sets clearScores'],
  ['final', {}, [final], 'unfinalize | sets remove | -', 'sets'],
  ['cancelled', {}, [{ ...won, status: CompetitionMatchStatus.Cancelled }], '- | sets remove | forfeit', 'sets'],
  ['removed', {}, [{ ...won, is_removed: true }], 'restore | sets | -', 'sets'],
  ['forfeited by side 1', {}, [{ team1_status: Forfeit }], '- | sets remove | unforfeit', 'sets'],
  ['with team 1 out of the competition', { team: { status: CompetitionTeamStatus.Forfeit } }, [{}], '- | sets remove | forfeit', 'sets'],
  ['scored, with team 1 out of the competition', { team: { status: CompetitionTeamStatus.Forfeit } }, [won], '- | sets clearScores remove | forfeit', 'sets clearScores'],
  ['against a team that is out of the competition', { team: { status: CompetitionTeamStatus.Forfeit } }, [{ team1_id: 't2', team2_id: 't1' }], '- | sets remove | -', 'sets'],
  ['made by hand', knockout, [{ ...byHand, stage: Playoff }], '- | sets edit remove | forfeit', 'sets'],
  ['made by hand and final', {}, [{ ...byHand, ...final }], 'unfinalize | sets remove | -', 'sets'],
  ['after the end', { status: Ended }, [{ ...byHand, ...final }], '- | sets | -', 'sets'],
  ['in a bracket, waiting for side 1', knockout, [{ ...at(2, 1), team1_id: null }], '- | sets | -', 'sets'],
  ['in a bracket, level', knockout, [{ ...at(1, 1), ...sets([11, 5], [5, 11]) }], 'needsWinner | sets clearScores | forfeit', 'sets clearScores'],
  ['in a bracket, level in points, where they count', { ...knockout, ...byPoints }, [{ ...at(1, 1), ...sets([11, 9], [11, 9], [0, 4]) }], 'needsWinner | sets clearScores | forfeit', 'sets clearScores'],
  ['in a bracket, level in sets only, where points count', { ...knockout, ...byPoints }, [{ ...at(1, 1), ...sets([11, 2], [9, 11]) }], 'finalize | sets clearScores | forfeit', 'sets clearScores'],
  ['in a bracket, whose other side was absent, before a final match', knockout, [{ ...at(1, 1), team2_status: Forfeit }, { ...at(2, 1), ...final }], '- | sets | -', 'sets'],
  ['in a bracket, won', knockout, [{ ...at(1, 1), ...won }], 'finalize | sets clearScores | forfeit', 'sets clearScores'],
  ['a bye', knockout, [{ ...at(1, 1), ...final, team2_id: null, team2_status: Bye }], '- | sets | -', 'sets'],
  ['final, as is its next match', knockout, [{ ...at(1, 3), ...final }, { ...at(2, 2), ...final }, at(3, 1)], 'seeLater | sets | -', 'sets'],
  ['final, as is the other half', knockout, [{ ...at(1, 1), ...final }, { ...at(2, 2), ...final }, at(3, 1)], 'unfinalize | sets | -', 'sets'],
  ['final, as is the third-place match', knockout, [{ ...at(1, 1), ...final }, at(2, 1), { ...at(2, 2), ...final }], 'seeLater | sets | -', 'sets'],
  ['sent to DUPR', {}, [{ ...final, integrations: [{ type: MatchIntegrationType.DUPR, status: DUPRIntegrationStatus.Submitted }] }], '- | sets remove | -', 'sets'],
  ['in a pool, after a playoff match', pools, [final, { ...at(1, 1), ...final }], 'seeLater | sets | -', 'sets'],
  ['in a pool, after a playoff walkover', pools, [final, { ...at(1, 1), team1_status: Forfeit }], 'seeLater | sets | -', 'sets'],
  ['in a pool, removed before a playoff match', pools, [{ is_removed: true }, { ...at(1, 1), ...final }], '- | sets | -', 'sets'],
  ['in a pool, forfeited before a playoff match', pools, [{ team1_status: Forfeit }, { ...at(1, 1), ...final }], '- | sets | -', 'sets'],
  ['in a pool, after a playoff bye', pools, [final, { ...at(1, 1), ...final, team2_id: null }], 'unfinalize | sets remove | -', 'sets'],
];

// The first match is split off because the role's entries are added to it alone; the others keep
// their records as the table gives them.
describe.each(STATES)('a match %s', (_, situation, [first, ...others], ofAdmin, ofReferee) => {
  // A referee's column holds just the header menu, so the empty footer and team menu are put
  // around it here.
  const expected = { admin: ofAdmin, referee: `- | ${ofReferee} | -`, other: '- | - | -' };
  test.each(['admin', 'referee', 'other'] as const)('offers the %s role its controls', (kind) => {
    // The people of one role share a test, so `who` is part of the compared value and a failure
    // tells which of them it was.
    for (const [who, role, entries] of ROLES[kind]) {
      // The role is spread last and replaces whole keys of the situation, not single fields within
      // them. A row that set `own` or `memberships` itself would lose them for some roles.
      const props = matchIn({ ...situation, ...role }, { ...first, ...entries }, ...others);
      // Entries come in the order in which matchMenuEntries declares them. 'share' is therefore
      // first, and the words in the table have to follow that order too.
      const [share, ...menu] = matchMenuEntries(props);
      // NOW is the moment compared with the registration start: the row at NOW + 60 is still too
      // early for 'start'.
      const controls = [footerAction(props, NOW), menu.join(' '), teamMenuEntries(props, 1).join(' ')];
      // A null footer and an empty menu both turn into '-'. A scored match gives an admin
      // 'finalize', 'sets clearScores remove' and 'forfeit', joined to the text in its row.
      expect([who, share, controls.map((text) => text || '-').join(' | ')]).toEqual([
        who,
        'share',
        expected[kind],
      ]);
    }
  });
});

test("in single play an admin sets the other player's availability, but not their own", () => {
  const status = CompetitionParticipantStatus.Approved;
  // The members tie p1 to team t1 and p2 to t2, which lets the menu find the player behind each
  // side. The user is p1, an admin who also plays.
  const props = matchIn(
    {
      participant_type: CompetitionParticipantType.SinglePlayer,
      participants: [
        {
          id: 'p1',
          reference_type: CompetitionParticipantReferenceType.User,
          reference_id: 7,
          is_admin: true,
        },
        { id: 'p2', reference_type: CompetitionParticipantReferenceType.User, reference_id: 8 },
      ],
      team_members: [1, 2].map((n) => ({
        id: `m${n}`,
        competition_participant_id: `p${n}`,
        team_id: `t${n}`,
        status,
      })),
    },
    {},
  );
  // Side 1 leads to the user's own participant, so the availability entry drops out. Forfeiting
  // stays, since the match has started and isn't final.
  expect(teamMenuEntries(props, 1)).toEqual(['forfeit']);
  expect(teamMenuEntries(props, 2)).toEqual(['availability', 'forfeit']);
});

// The first match is the one whose result changes, and the boolean says whether scores hang on it.
// The later matches are scored but not final, as scores alone are enough here. Pools put the
// consolation bracket at stake as well as the playoff, and rounds of a round robin don't depend on
// each other.
test.each<[string, Situation, Wire[], boolean]>([
  ["the winner's next match", knockout, [at(1, 1), { ...at(2, 1), ...won }, at(3, 1)], true],
  ['the other half of the bracket', knockout, [at(1, 1), { ...at(2, 2), ...won }, at(3, 1)], false],
  ['a bracket that this pool seeds', pools, [{}, { ...at(1, 1, Consolation), ...won }], true],
  [
    'another round of a round robin',
    {},
    [
      { round: 1, number: 1 },
      { round: 2, number: 1, ...won },
    ],
    false,
  ],
])('scores in %s are at stake when a result changes', (_, situation, matches, isAtStake) => {
  expect(hasLaterScores(matchIn(situation, ...matches))).toBe(isAtStake);
});

test('playoffs take scores only after the pools, unless the match was made by hand', () => {
  // The second match is a pool match without a result, so the playoff match has to wait.
  expect(canUpdateScore(matchIn(pools, at(1, 1), {}))).toBe(false);
  // A removed pool match doesn't hold the playoffs up, even without scores; the other one is
  // final.
  expect(canUpdateScore(matchIn(pools, at(1, 1), final, { is_removed: true }))).toBe(true);
  expect(canUpdateScore(matchIn(pools, { stage: Playoff, ...byHand }, {}))).toBe(true);
  // The match under test is itself a pool match here, and those don't wait for one another.
  expect(canUpdateScore(matchIn(pools, {}, {}))).toBe(true);
});

/**
 * The empty membership falls to team t1, the first side: the last row below counts team 2 as this
 * player's opponents.
 */
const player = { memberships: [{}] };

// Players and referees are asked until something settles the matter: a score, the start time, a
// removal or a forfeit. A score of 0 for one team already counts, so a check for truthy scores
// would break that row. An admin who plays is still asked after a score.
test.each<[string, Situation, Wire, boolean]>([
  ['a player', player, {}, true],
  ['a referee who does not play', { own: {} }, refereeing({ competition_participant_id: 'p1' }), true],
  ['a player of another team', { memberships: [{ team_id: 't3' }] }, {}, false],
  ['a spectator, while a side is open', { own: {} }, { team2_id: null }, false],
  ['a player after a score of 0', player, { scores: [{ id: 's', team1_score: 0 }] }, false],
  ['a playing admin after a score', { ...player, ...admin }, won, true],
  ['a player after the start time', player, { start_datetime: 1000 }, false],
  ['a player of a removed match', player, { is_removed: true }, false],
  ['a player whose opponents forfeited', player, { team2_status: Forfeit }, false],
])('the availability question for %s', (_, situation, match, isAsked) => {
  // Just one match is built, so these answers don't depend on any later match.
  expect(isAskedForAvailability(matchIn(situation, match))).toBe(isAsked);
});
