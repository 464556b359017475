import { CompetitionTeamStatus, familyOf, timesOf } from '../../../contract/index.ts';
import type { Format, Team, Tournament } from './types.ts';

export { familyOf, timesOf };

const LETTERS = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ'];
export const poolsOf = ({ num_groups }: Pick<Format, 'num_groups'>): string[] => LETTERS.slice(0, num_groups);

const { Confirmed, Forfeit } = CompetitionTeamStatus;

/** The teams in the draw. After the start, a team that forfeits stays in it and loses its matches. */
export const playingTeams = ({ teams, hasStarted, format }: Omit<Tournament, 'matches'>): Team[] =>
  teams.filter(
    ({ status, group }) =>
      (status === Confirmed || (hasStarted && status === Forfeit)) &&
      (familyOf(format) !== 'pool play' || (group != null && poolsOf(format).includes(group))),
  );

/** The number of matches, excluding playoffs, without generating them. */
export function drawSize(tournament: Omit<Tournament, 'matches'>): number {
  const { format } = tournament;
  const playing = playingTeams(tournament);
  if (familyOf(format) === 'elimination') return Math.max(0, playing.length - 1) * timesOf(format);
  const sizes =
    familyOf(format) === 'pool play'
      ? poolsOf(format).map((letter) => playing.filter(({ group }) => group === letter).length)
      : [playing.length];
  return sizes.reduce((sum, size) => sum + (size * (size - 1)) / 2, 0) * timesOf(format);
}
