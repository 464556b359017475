import { number, plain } from '../base';

/** A stats team is a fixed group of players who have played on one side together. */
export const statsTeamFields = {
  statsTeamId: number('stats_team_id'),
  userIds: plain('user_ids', [] as readonly number[]),
  calculatedPoints: number('calculated_points'),
  numWins: number('num_wins'),
  numMatches: number('num_matches'),
};

/** In whole percent. */
export const winPctOf = ({ numWins, numMatches }: { numWins: number; numMatches: number }) =>
  numMatches ? Math.round((numWins / numMatches) * 100) : 0;
