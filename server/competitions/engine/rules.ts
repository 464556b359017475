import { CompetitionMatchStatus, isMatchDecided } from '../../../contract/index.ts';
import type { Match, TeamsById } from './types.ts';

const wasPlayed = ({ status, team1_id, team2_id }: Match) =>
  status === CompetitionMatchStatus.Completed && team1_id != null && team2_id != null;

/** Whether a change would replace a team in a match that has already been played. */
export function hasOverturned(before: readonly Match[], after: readonly Match[]): boolean {
  const now = new Map(after.map((match) => [match.id, match]));
  return before.filter(wasPlayed).some(({ id, team1_id, team2_id }) => {
    const match = now.get(id);
    return match?.team1_id !== team1_id || match.team2_id !== team2_id;
  });
}

/** The match is decided or removed. */
export const isSettled = (match: Match, teams: TeamsById): boolean =>
  match.is_removed || isMatchDecided(match, teams);
