import { CompetitionResultType } from 'contract';
import type { Competition } from '~/stores/competitions';

export const standingsOf = ({ results }: Competition) =>
  results.find(({ type }) => type === CompetitionResultType.Standings);

/** A team's row in the standings, which has its pool and its place there. */
export const standingOf = (competition: Competition, teamId: string) =>
  standingsOf(competition)?.data.find((row) => row.teamId === teamId);
