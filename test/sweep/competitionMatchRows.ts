/*
 * Rows for the pages of a single match, seen by its organiser and by a player. Each visit creates
 * a competition of its own, so no row depends on what another has changed. `aboutMatch` does the
 * set-up and then fills the route with the new ids.
 */
import { CompetitionMatchParticipantStatus } from '../../contract/index.ts';
import { createCompetition } from '../api/competitions';
import type { Row } from './Row';

const DETAIL = '/overlays/matches/competition-match-detail/:competitionId/:matchId';

/** A row for a match of Ida against Omar in a new competition that Marcus runs. Ida has said "maybe". */
const aboutMatch = (route: string, rest: Omit<Row, 'route' | 'find'>): Row => ({
  route,
  async find(_, as) {
    const [marcus, ida, omar] = [await as('marcus'), await as('ida'), await as('omar')];
    // Each inner list holds one team's players, so with two teams Ida and Omar meet in the first
    // match.
    const { id, path, matches, participants } = await createCompetition(marcus, {
      state: 'started',
      teams: 2,
      players: [[ida], [omar]],
    });
    const matchId = matches[0]!.id;
    // Has to come before the URI is built, as the id of this entry fills `:matchParticipantId`.
    const entry = await ida.send('PUT', `${path}/matches/${matchId}/participants/${matchId}`, {
      competition_participant_id: participants.find(({ reference_id }) => reference_id === ida.id)!.id,
      status: CompetitionMatchParticipantStatus.Maybe,
    });
    // A parameter that the route lacks is simply not replaced, so one chain serves all the
    // patterns. With competition 3 and match 8, `DETAIL` ends in `/3/8`.
    return route
      .replace(':competitionId', id)
      .replace(':matchId', matchId)
      .replace(':matchParticipantId', entry.id)
      .replace(/\(.*\)/, '');
  },
  ...rest,
});

export const competitionMatchRows = [
  aboutMatch(DETAIL, { state: 'organiser', user: 'marcus', text: 'Assign referee' }),
  aboutMatch(DETAIL, { state: 'player', user: 'ida', text: 'Can you make this match?' }),
  aboutMatch(DETAIL, { state: 'stats', user: 'ida', taps: ['Stats'], text: 'No stats yet' }),
  aboutMatch(DETAIL, {
    state: 'availability of a player',
    user: 'marcus',
    taps: ['Team', /Omar/],
    text: 'View profile',
  }),
  aboutMatch('/overlays/matches/manage-match-actionsheet/:competitionId/:matchId(/:context)', {
    user: 'marcus',
    text: 'Not scheduled yet',
  }),
  aboutMatch('/overlays/matches/update-availability/:competitionId/:matchId/:matchParticipantId', {
    user: 'ida',
    text: 'You might play this match',
  }),
];
