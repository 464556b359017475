/*
 * Lists the match pages to open: score entry, summary and share image. Each `find` first obtains a
 * suitable match through the API helpers, then builds the address from it.
 */
import { createCompetition } from '../api/competitions';
import { openLiveMatch, playedMeet } from '../api/scoring';
import type { Row } from './Row';

export default [
  {
    route: '/overlays/matches/upsert-match-scores/:context/:contextId/:matchId(/:scoreId)',
    user: 'omar',
    find: async (api) => ({ uri: (await openLiveMatch(api)).uri }),
    text: 'Marcus Bell',
  },
  {
    route: '/overlays/matches/:matchId/summary',
    user: 'marcus',
    async find(api) {
      const { matches } = await playedMeet(api, 'Rated morning');
      // A length of 0 is falsy, so matches without integrations are passed over; if none had any,
      // reading `id` would throw.
      return { uri: `/overlays/matches/${matches.find((match) => match.integrations.length)!.id}/summary` };
    },
    text: 'Submitted by Marcus Bell',
  },
  {
    route: '/overlays/matches/match-share-image/:matchId',
    user: 'marcus',
    async find(api) {
      const { matches } = await createCompetition(api, { state: 'complete', teams: 2 });
      return { uri: `/overlays/matches/match-share-image/${matches[0]!.id}` };
    },
    text: 'Share match',
  },
] satisfies Row[];
