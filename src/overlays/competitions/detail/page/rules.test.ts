import {
  CompetitionDrawFormatType,
  CompetitionMatchStatus,
  CompetitionParticipantStatus,
  CompetitionResultType,
  CompetitionStage,
  CompetitionStatus,
  CompetitionTeamStatus,
} from 'contract';
import i18n from '~/common/i18n';
import { matchRoles, matchSides } from '~/components/competitions/matchRoles';
import { statusLine } from '~/components/competitions/status';
import stores from '~/stores';
import { matchTitle } from '../../matches/titles';
import { competitionWith, NOW, type Situation } from '../../../../../test/records/competitionSituations';
import { endedPopupType } from './endedPopupType';
import { menuOptions } from './menuOptions';
import { needsReview, tabsOf } from './tabs';

const { Draft, Started, Ended } = CompetitionStatus;
const DAY = 86_400;
const admin = { own: { is_admin: true } };
const member = { memberships: [{}] };

beforeAll(() => i18n.init('en'));

test.each<[string, Situation, string]>([
  [
    'only admin, locked',
    { ...admin, lock_registration: true },
    'ReopenRegistration StartComptition Share RequestSupport EditDetails EditFormat Cancel',
  ],
  [
    'admin, draft',
    { ...admin, status: Draft, draw_format: null },
    'SetupFormat Share RequestSupport EditDetails Delete',
  ],
  [
    'admin, ended 6 days ago',
    { ...admin, status: Ended, end_datetime: NOW - 6 * DAY },
    'Share RequestSupport Reopen',
  ],
  [
    'admin, ended 8 days ago',
    { ...admin, status: Ended, end_datetime: NOW - 8 * DAY },
    'Share RequestSupport',
  ],
  ['player', member, 'Share Leave Report'],
  [
    'player, started',
    { ...member, status: Started, matches: [{ id: 'x' }] },
    'DownloadScoreSheets Share Report',
  ],
  ['declined', { own: { status: CompetitionParticipantStatus.Declined } }, 'Share Report'],
  ['visitor', {}, 'Join Share Report'],
  [
    'app admin, left over',
    { isAppAdmin: true, status: Started, start_datetime: NOW - 91 * DAY },
    'Share Report Delete',
  ],
])('the menu: %s', (_, { isAppAdmin = false, ...situation }, expected) => {
  const options = menuOptions(competitionWith(situation), { isAppAdmin, now: NOW });
  expect(options.join(' ').replaceAll('Competition', '')).toBe(expected);
});

test.each([
  [30, 'Registration is open'],
  [1800, 'Registration opens soon'],
  [5400, 'Registration opens in 2 hours'],
  [2 * DAY, 'Registration opens in 2 days'],
  [2 * DAY + 3600, 'Registration opens in 3 days'],
])('the status line %i seconds before registration', (seconds, text) => {
  const registration_start = stores.states.app.currentTimestamp + seconds;
  expect(statusLine(competitionWith({ registration_start }))?.text).toBe(text);
});

test('matches need a format, and results an admin, a revealed draw or the start', () => {
  const extraTabs = (situation: Situation) => tabsOf(competitionWith(situation)).slice(2, -1).join();
  expect(
    [
      { draw_format: null },
      { ...admin, draw_format: null },
      {},
      { reveal_draw: true },
      { status: Started },
    ].map(extraTabs),
  ).toEqual(['', 'results', 'matches', 'matches,results', 'matches,results']);
});

test('admins see a dot for a pending team until the start, and for a score that is not final', () => {
  const pending = { team: { status: CompetitionTeamStatus.Pending } };
  const scored = (team2_score: number | null) => ({
    matches: [
      { id: 'x', status: CompetitionMatchStatus.Pending, scores: [{ id: 's', team1_score: 0, team2_score }] },
    ],
  });
  const dots = (situation: Situation) =>
    (['participants', 'matches'] as const)
      .filter((tab) => needsReview(competitionWith(situation), tab))
      .join();
  expect(
    [
      { ...admin, ...pending, ...scored(null) },
      { ...admin, ...pending, ...scored(3), status: Started },
      { ...member, ...pending, ...scored(3) },
    ].map(dots),
  ).toEqual(['participants', 'matches', '']);
});

test.each<[string, Situation, object, string | null]>([
  ['a winning admin', { ...admin, ...member }, { first_team_id: 't1' }, 'admin'],
  ['a shared third place', member, { third_team_id: 't2', co_third_team_id: 't1' }, 'third-place'],
  ['no team and no third place', { own: {} }, { first_team_id: 't1' }, null],
  [
    'a bracket without its result',
    { ...admin, draw_format: CompetitionDrawFormatType.SingleElimination },
    {},
    null,
  ],
])('the ended popup for %s', (_, situation, places, expected) => {
  const results = [{ type: CompetitionResultType.Standings, ...places }];
  expect(endedPopupType(competitionWith({ ...situation, results }))).toBe(expected);
});

test.each<[string, Situation, object, boolean]>([
  ['a spectator beside a referee without a team', { own: {} }, { competition_participant_id: 'p9' }, false],
  ['a visitor beside a refereeing team', {}, { competition_team_id: 't1' }, false],
  ['the referee', { own: {} }, { competition_participant_id: 'p1' }, true],
  ['a member of the refereeing team', member, { competition_team_id: 't1' }, true],
])('who organises a match: %s', (_, situation, referee, expected) => {
  const competition = competitionWith({
    ...situation,
    matches: [{ id: 'x', participants: [{ id: 'e', is_referee: true, ...referee }] }],
  });
  expect(matchRoles(competition, competition.matches[0]!).isOrganizer).toBe(expected);
});

test('swapped sides keep their number, members and captain', () => {
  const competition = competitionWith({
    memberships: [{ is_captain: true }],
    matches: [{ id: 'x', team1_id: 't1' }],
  });
  const sides = matchSides(competition, competition.matches[0]!, true);
  expect(sides.map(({ number, members, isCaptain }) => [number, members.length, isCaptain])).toEqual([
    [2, 0, false],
    [1, 1, true],
  ]);
});

test('each bracket counts its rounds back from its own final', () => {
  const { Playoff, Consolation } = CompetitionStage;
  const places = [
    [Playoff, 1, 1],
    [Playoff, 4, 1],
    [Playoff, 4, 2],
    [Consolation, 1, 1],
  ];
  const competition = competitionWith({
    matches: places.map(([stage, round, number], id) => ({ id: `x${id}`, stage, round, number })),
  });
  const final = i18n.s('CompetitionMatchesPane:final');
  expect(competition.matches.map((match) => matchTitle(competition, match))).toEqual([
    'Round 1',
    final,
    i18n.s('matches:third_place_match'),
    final,
  ]);
});
