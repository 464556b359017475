/*
 * Lists the statistics pages to open, in two families. The rows for `marcus` start from his
 * activity history or from a ranked pair that `bestPair` fetches. The rows for `omar` come from
 * `overSlam`, which turns a route pattern into an address for one competition and opens it over
 * that competition's detail page.
 */
import type { ApiUser } from '../api/user';
import { competitionNamed } from './find';
import type { Row } from './Row';

const [LOS_ANGELES, PICKLEBALL] = [4, 36];

async function bestPair(api: ApiUser) {
  const query = `community_id=${LOS_ANGELES}&sport_id=${PICKLEBALL}&num_users=2`;
  // Takes the first pair of the ranking and drops the rest. An empty ranking makes the
  // destructuring throw.
  const [{ stats_team_id }] = await api.send('GET', `/statistics/stats-team-rankings?${query}`);
  return api.send('GET', `/statistics/stats-team-summary/${stats_team_id}`);
}

/** A row for a page that reads the cached competition whose stats were recorded. */
const overSlam = (route: string, text: Row['text'], initialValue?: unknown): Row => ({
  route,
  user: 'omar',
  async find(api) {
    const { id } = await competitionNamed(api, 'Venice 3×3 slam');
    // Fills the placeholders: `by-players/:sourceType/:sourceId` becomes
    // `by-players/competition/<id>`, and `:statKey` becomes `points`. The two filter routes have
    // no placeholders and pass through unchanged.
    const uri = route
      .replace(/:sourceType\/:sourceId|:context\/:contextId/, `competition/${id}`)
      .replace(':statKey', 'points');
    const over = `/overlays/competitions/competition-detail/${id}`;
    // `initialValue` stays undefined for the rows that give none; the filter by team passes `null`
    // on purpose, which is a different value.
    return { over, uri, data: { competitionId: id, initialValue } };
  },
  text,
});

export default [
  {
    route: '/overlays/stats/player-activity-overlay',
    user: 'marcus',
    // The address carries no id, so the activity itself is handed over as a model, picked from the
    // user's history by its name.
    models: async (stores) => {
      const { models } = await stores.services.statistics.getActivityHistory(stores.states.user.userId!);
      return { activity: models!.find(({ contextName }) => contextName === 'Rated morning') };
    },
    text: /Omar/,
  },
  {
    route: '/overlays/stats-team-summary/:statsTeamId',
    user: 'marcus',
    find: async (api) => `/overlays/stats-team-summary/${(await bestPair(api)).stats_team_id}`,
    text: /\d+ opponents/,
  },
  {
    route: '/overlays/stats-team-head2head/:sportId/:statsTeam1Id/:statsTeam2Id',
    user: 'marcus',
    // Compares the pair with the first opponent in its own summary, so the two have met.
    async find(api) {
      const { stats_team_id, opponents } = await bestPair(api);
      return `/overlays/stats-team-head2head/${PICKLEBALL}/${stats_team_id}/${opponents[0].stats_team_id}`;
    },
    text: 'Winner',
  },
  overSlam('/overlays/stats/by-categories/:sourceType/:sourceId', /^x\d+$/),
  overSlam('/overlays/stats/by-players/:sourceType/:sourceId', /^\d+ points/),
  overSlam('/overlays/stats/by-rankings/:sourceType/:sourceId', 'pts'),
  overSlam('/overlays/competitions/stat-ranking/:context/:contextId/:statKey', /^\d+x$/),
  overSlam('/overlays/stats/filter-by-stage', 'All stages', 'all_stages'),
  overSlam('/overlays/stats/filter-by-team', 'Bricklayers', null),
] satisfies Row[];
