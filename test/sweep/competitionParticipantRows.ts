/*
 * Rows for the registration tab of a competition, all on one route and told apart by their state.
 * `inDemoCup` opens the lists that the demo cup can show. The other rows create a competition, so
 * that its format, teams and invitations are exactly what the state needs and the shared cup stays
 * unchanged.
 */
import {
  CompetitionDrawFormatType as Draw,
  CompetitionParticipantStatus,
  CompetitionParticipantType,
} from '../../contract/index.ts';
import { createCompetition } from '../api/competitions';
import { competitionNamed } from './find';
import type { Row } from './Row';

const route = '/overlays/competitions/competition-detail/:competitionId(/:tab)(/:subtab)';

const inDemoCup = (subtab: string, user: Row['user'], text: Row['text']): Row => ({
  route,
  state: `registration, ${subtab}`,
  user,
  async find(api) {
    const { id } = await competitionNamed(api, 'Harbor doubles cup');
    // Fills both optional parts of the route: `participants` is the tab, and a subtab such as
    // `spectators` follows it.
    return `/overlays/competitions/competition-detail/${id}/participants/${subtab}`;
  },
  text,
});

/** The lists of a competition's registration tab. */
export const competitionParticipantRows: Row[] = [
  inDemoCup('teams_pending', 'marcus', 'Hide team members until the start'),
  inDemoCup('participants_free_agents', 'marcus', /^Eligible/),
  inDemoCup('spectators', 'marcus', 'Let spectators in without approval'),
  inDemoCup('participants_staff', 'marcus', /^Admins/),
  inDemoCup('your_team', 'ida', 'Team options'),
  {
    route,
    state: 'registration, pools',
    user: 'marcus',
    async find(api) {
      // Pool play with two groups gives the organiser pools to manage, which is what the row looks
      // for.
      const { uri } = await createCompetition(api, {
        format: { draw_format: Draw.SinglePoolPlay, num_groups: 2 },
      });
      return `${uri}/participants`;
    },
    text: 'Manage pools',
  },
  {
    route,
    state: 'registration, seeded single players',
    user: 'marcus',
    async find(api, as) {
      // Two teams of one player each, so the list can be recognised by a player's name.
      const { uri } = await createCompetition(api, {
        fields: { participant_type: CompetitionParticipantType.SinglePlayer },
        format: { draw_format: Draw.SingleElimination },
        teams: 2,
        players: [[await as('ida')], [await as('omar')]],
      });
      return `${uri}/participants`;
    },
    text: 'Omar Haddad',
  },
  {
    route,
    state: 'registration, invited by a team',
    user: 'omar',
    async find(api, as) {
      const marcus = await as('marcus');
      const { path, teams, uri } = await createCompetition(marcus, { teams: 1 });
      const members = [{ player_id: api.id, status: CompetitionParticipantStatus.Invited }];
      // Marcus sends the invitation as the organiser. Omar, whose session is `api`, is only
      // invited and not approved, so his team page shows the state before he answers.
      await marcus.send('POST', `${path}/teams/${teams[0]!.id}/members`, { members });
      return `${uri}/participants/your_team`;
    },
    text: 'Needs 1 more player',
  },
  {
    route,
    state: 'registration, no team',
    user: 'omar',
    // The row is visited as Omar, but Marcus creates the competition; with no teams in it, Omar
    // can't belong to one.
    find: async (_, as) =>
      `${(await createCompetition(await as('marcus'), { teams: 0 })).uri}/participants/your_team`,
    text: 'Find a team',
  },
];
