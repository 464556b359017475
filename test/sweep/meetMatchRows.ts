/*
 * Builds rows for pages that need a meet with matches. Every find calls playedMeet, which makes a
 * fresh meet with one scored match, so no row depends on another's data. overTab places a page
 * over the matches tab, and tabRow opens that tab itself.
 */
import { createMatchMeet, enterScore, generateRounds } from '../api/meets';
import type { ApiUser } from '../api/user';
import type { Row } from './Row';

async function playedMeet(host: ApiUser) {
  const id = await createMatchMeet(host, { guests: 4 });
  // Rounds must exist before a score can be entered, and only the first match gets one. Its 11 to
  // 7 is what the rounds row expects as 11-7.
  const [match] = await generateRounds(host, id);
  await enterScore(host, match, 11, 7);
  return { id, matchId: match.id, tab: `/overlays/meet-detail/${id}/matches` };
}

/** A host's page over the matches tab of a meet with one result. */
const overTab = (route: string, text: Row['text'], more?: Partial<Row>): Row => ({
  route,
  user: 'marcus',
  async find(api) {
    // With meet 12 and match 34, /upsert-match/:meetId(/:matchId) loses its parentheses and ends
    // in /upsert-match/12/34. Routes without :matchId are left unchanged by the last replace.
    const { id, matchId, tab } = await playedMeet(api);
    return {
      over: tab,
      uri: route.replaceAll(/[()]/g, '').replace(':meetId', String(id)).replace(':matchId', matchId),
    };
  },
  text,
  ...more,
});

const tabRow = (state: string, text: Row['text'], taps?: Row['taps']): Row => ({
  route: '/overlays/meet-detail/:meetId(/:tab)',
  state,
  user: 'marcus',
  find: async (api) => (await playedMeet(api)).tab,
  taps,
  text,
});

export const meetMatchRows = [
  tabRow('rounds', '11-7'),
  tabRow('standings', 'By win %', ['Standings']),
  overTab('/overlays/matches/upsert-match/:meetId(/:matchId)', 'Update match'),
  overTab('/overlays/meets/:meetId/matches/:matchId/upsert-score', '+ Add game'),
  overTab('/overlays/meets/:meetId/generate-matches', "Who's playing?", { taps: [/^Rotating partners/] }),
  overTab('/overlays/meets/:meetId/generate-teams', 'Balance levels'),
  overTab('/overlays/meets/:meetId/generate-teams', 'Your teams', { state: 'preview', taps: ['Make teams'] }),
  overTab('/overlays/meets/share-matches-summary/:meetId', 'Share matches'),
  overTab('/overlays/meets/share-stats-summary/:meetId', 'Share stats'),
] satisfies Row[];
