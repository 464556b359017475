/*
 * Gathers the rows for competition pages, together with those of three sibling modules. Pages that
 * can show a demo competition find it by name, mostly through `about`. Pages that need a certain
 * set, team or player outside a team create a competition first, and `aboutSet` does so for those
 * about a set. This work happens inside `find`, so building the table sends no requests. Many rows
 * share a route and use taps to reach the tab or sheet they are about.
 */
import { AwardType } from '../../contract/index.ts';
import { createCompetition, loadCompetition } from '../api/competitions';
import type { ApiUser } from '../api/user';
import { competitionMatchRows } from './competitionMatchRows';
import { competitionParticipantRows } from './competitionParticipantRows';
import { competitionSheetRows } from './competitionSheetRows';
import { competitionNamed } from './find';
import type { Row } from './Row';

/**
 * `about` drops both optional parts, so its rows land on the page's first view and reach tabs such
 * as `Matches` or `Results` by taps.
 */
const DETAIL = '/overlays/competitions/competition-detail/:competitionId(/:tab)(/:subtab)';
/**
 * Its rows have no `find` and open the pattern without the optional part,
 * `/overlays/competitions/create-competition`. The `form` row then taps `Continue` to get past the
 * introduction.
 */
const CREATE = '/overlays/competitions/create-competition(/:context/:contextId)';
const UPDATE = '/overlays/competitions/update-competition/:competitionId';
const JOIN = '/overlays/competitions/join-competition/:competitionId';
/**
 * `:context` is required here, so `about`, which fills in only the competition's id, can't build
 * this URI.
 */
const TEAM_EDITOR = '/overlays/competitions/upsert-competition-team/:competitionId/:context(/:teamId)';
const FORMAT = '/overlays/matches/upsert-match-format/:competitionId(/:context)';

/** A row for a route whose only required parameter is the competition's id. */
const about = (name: string, route: string, rest: Omit<Row, 'route' | 'find'>): Row => ({
  route,
  async find(api: ApiUser) {
    const { id } = await competitionNamed(api, name);
    // With id 3, `FORMAT` becomes `/overlays/matches/upsert-match-format/3`. Another required
    // parameter would stay in the URI as literal text, so such routes need a `find` of their own.
    return route.replace(':competitionId', id).replaceAll(/\(.*?\)/g, '');
  },
  ...rest,
});

/** A row for a route about the first set of a new competition, opened over that competition. */
const aboutSet = (route: string, rest: Omit<Row, 'route' | 'find' | 'user'>): Row => ({
  route,
  user: 'marcus',
  async find(api: ApiUser) {
    // The competition is created as started, because the pages need a match that already has a
    // set. Two teams are enough for one match, and Marcus plays in the first.
    const {
      id,
      uri: over,
      matches,
    } = await createCompetition(api, { state: 'started', teams: 2, players: [[api]] });
    const match = matches[0]!;
    // Each route uses some of these parameters, and a `replace` without a match changes nothing.
    // With competition 3, match 8 and score 9, the score page ends in `/3/8/9` and the page for
    // assigning a match's players in `/3/8/1`.
    const uri = route
      .replace(':competitionId', id)
      .replace(':matchId', match.id)
      .replace(':scoreId', match.scores[0]!.id)
      .replace(':team', '1');
    return { over, uri };
  },
  ...rest,
});

/**
 * A row's place in this list gives the number in its screenshot's file name, so inserting one
 * renumbers those after it. The rows for `confirm-` routes have no taps: they open the
 * confirmation without accepting it, which leaves the demo competitions as the other rows expect
 * them.
 */
export default [
  ...competitionParticipantRows,
  aboutSet('/overlays/matches/upsert-competition-score/:competitionId/:matchId/:scoreId', {
    text: 'Assign players',
  }),
  aboutSet('/overlays/competitions/manage-score-sets/:competitionId/:matchId', { text: 'Manage games' }),
  aboutSet('/overlays/competitions/match-assign-players/:competitionId/:matchId/:team', {
    text: 'Confirm players',
  }),
  aboutSet('/overlays/competitions/assign-scoreset-players/:competitionId/:matchId/:scoreId/:team', {
    text: 'Game 1',
  }),
  ...competitionMatchRows,
  ...competitionSheetRows,
  about('Harbor doubles cup', DETAIL, { state: 'organiser', user: 'marcus', text: 'Important dates' }),
  about('Harbor doubles cup', DETAIL, {
    state: 'team chat',
    user: 'ida',
    taps: ['Discussion', 'Team chat'],
    text: 'Posts',
  }),
  about('Harbor doubles cup', JOIN, { state: 'has a team', user: 'ida', text: 'See team' }),
  {
    route: JOIN,
    user: 'ida',
    async find(_, as) {
      // In the demo cup Ida already has a team, so this row creates a competition with Omar as the
      // named player and visits it as Ida, who can still join.
      const { id } = await createCompetition(await as('marcus'), { players: [[await as('omar')]] });
      return JOIN.replace(':competitionId', id);
    },
    text: /^Teams • 4/,
  },
  {
    route: TEAM_EDITOR,
    user: 'marcus',
    async find(api) {
      const { id } = await competitionNamed(api, 'Harbor doubles cup');
      // `reserve` fills `:context`. The optional team id is left out, so the editor opens without
      // an existing team.
      return `/overlays/competitions/upsert-competition-team/${id}/reserve`;
    },
    text: 'Add players',
  },
  {
    route: '/overlays/competitions/competition-team-detail/:competitionId/:teamId',
    user: 'marcus',
    async find(api, as) {
      // Asks for one team explicitly, so that `teams[0]` exists, and puts Omar in it so that the
      // page has a player to list.
      const { id, teams } = await createCompetition(api, { teams: 1, players: [[await as('omar')]] });
      return `/overlays/competitions/competition-team-detail/${id}/${teams[0]!.id}`;
    },
    text: 'Unpaid',
  },
  about('Spring doubles open', '/overlays/competitions/confirm-publish-competition/:competitionId', {
    user: 'marcus',
    text: 'Guidelines',
  }),
  about('Harbor doubles cup', '/overlays/competitions/confirm-lock-registration/:competitionId', {
    user: 'marcus',
    text: /Who's in/,
  }),
  about('Harbor doubles cup', '/overlays/competitions/confirm-start-competition/:competitionId', {
    user: 'marcus',
    text: /change the format/,
  }),
  about('Harbor doubles cup', '/overlays/competitions/confirm-cancel-competition/:competitionId', {
    user: 'marcus',
    text: /Cancel this competition/,
  }),
  about('Golden State doubles', '/overlays/competitions/confirm-reset-competition/:competitionId', {
    user: 'marcus',
    text: 'Registration opens',
  }),
  about('Harbor doubles cup', '/overlays/competitions/:competitionId/request-support', {
    user: 'marcus',
    text: 'Recalculate standings',
  }),
  about('Harbor doubles cup', '/overlays/competitions/manage-competition-sublocations/:competitionId', {
    user: 'marcus',
    text: 'Name each court',
  }),
  { route: CREATE, state: 'introduction', user: 'marcus', text: /Run a whole competition/ },
  { route: CREATE, state: 'form', user: 'linh', taps: ['Continue'], text: 'When does it start?' },
  about('Harbor doubles cup', UPDATE, { user: 'marcus', text: 'Registration opens' }),
  about('Harbor doubles cup', UPDATE, {
    state: 'fee',
    user: 'marcus',
    taps: [/^Entry fee/],
    text: 'Per team',
  }),
  about('Harbor doubles cup', FORMAT, {
    state: 'pool play',
    user: 'marcus',
    taps: ['Pool play'],
    text: 'Number of pools',
  }),
  about('Golden State doubles', FORMAT, {
    state: 'review',
    user: 'marcus',
    taps: ['Review'],
    text: 'Check your format',
  }),
  ...[
    { state: 'match list', taps: ['Matches'], text: /^Pool A · /i },
    { state: 'format', taps: ['Matches', 'Format'], text: 'Winners per pool' },
    { state: 'standings', taps: ['Matches', 'Standings'], text: 'Pool A' },
    { state: 'playoffs', taps: ['Matches', 'Playoffs'], text: 'Automatic seeding' },
  ].map((row) => about('Golden State doubles', DETAIL, { user: 'marcus', ...row })),
  {
    route: '/overlays/competitions/:competitionId/manage-seeds/:stage',
    user: 'marcus',
    // The closing `2` fills `:stage`, which `about` would leave unfilled; at this stage the page
    // shows the playoff seeds.
    find: async (api) =>
      `/overlays/competitions/${(await competitionNamed(api, 'Golden State doubles')).id}/manage-seeds/2`,
    text: 'Playoff seeds',
  },
  {
    route: '/overlays/competitions/:competitionId/add-match/:stage',
    user: 'marcus',
    find: async (api) =>
      `/overlays/competitions/${(await competitionNamed(api, 'Golden State doubles')).id}/add-match/2`,
    text: 'Team 2',
  },
  {
    route: '/overlays/competitions/:competitionId/edit-match/:matchId',
    user: 'marcus',
    async find(api) {
      const { id } = await competitionNamed(api, 'Golden State doubles');
      // The lookup by name serves only to get the id; the matches come from this second request.
      const { matches } = await loadCompetition(api, id);
      // Picks the first match with a non-empty name. If the demo competition had none, reading
      // `id` would throw and the sweep would report the row as a fault.
      return `/overlays/competitions/${id}/edit-match/${matches.find(({ name }) => name)!.id}`;
    },
    text: 'Update match',
  },
  about('Venice 3×3 slam', DETAIL, {
    state: 'awards',
    user: 'omar',
    taps: ['Results'],
    text: 'Loudest laugh',
  }),
  about('Venice 3×3 slam', DETAIL, {
    state: 'award recipient',
    user: 'marcus',
    taps: ['Results', /Loudest laugh/],
    text: 'Goes to',
  }),
  about('Venice 3×3 slam', DETAIL, {
    state: 'highlights',
    user: 'marcus',
    taps: ['Results', 'Highlights'],
    text: /Add (a )?photo/,
  }),
  {
    route: '/overlays/competitions/upsert-competition-award/:competitionId/:place',
    user: 'marcus',
    async find(api) {
      const { id } = await competitionNamed(api, 'Venice 3×3 slam');
      // `:place` takes the contract's enum value, so the URI follows the contract if that value
      // changes.
      return `/overlays/competitions/upsert-competition-award/${id}/${AwardType.CompetitionFirstPlace}`;
    },
    text: 'Choose the winner myself',
  },
  about(
    'Venice 3×3 slam',
    '/overlays/competitions/upsert-competition-custom-award/:competitionId(/:awardId)',
    { user: 'marcus', text: 'Trophies' },
  ),
  about('Venice 3×3 slam', DETAIL, { state: 'kudos', user: 'omar', taps: ['Results', 'Kudos'], text: 'x7' }),
] satisfies Row[];
