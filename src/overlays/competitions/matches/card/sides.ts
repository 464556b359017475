import { CompetitionMatchStatus, CompetitionMatchTeamStatus, CompetitionScoreType } from 'contract';
import type { SideNumber } from '~/components/competitions/matchRoles';
import type { Competition, CompetitionMatch, CompetitionScore, CompetitionTeam } from '~/stores/competitions';

export interface MatchProps {
  competition: Competition;
  match: CompetitionMatch;
}

export const SIDES = [1, 2] as const;
const MAX_SETS = 3;

/** In a single-player competition, the player's name. */
export function teamName(competition: Competition, team: CompetitionTeam | undefined): string {
  const player = competition.getSinglePlayer(team?.id);
  return player?.reference?.name || player?.externalReference?.name || team?.name || '';
}

export function sideOf(match: CompetitionMatch, side: SideNumber) {
  const [team, status] = side === 1 ? [match.team1, match.team1Status] : [match.team2, match.team2Status];
  return {
    team,
    isBye: status === CompetitionMatchTeamStatus.Bye,
    hasForfeited: match.forfeits[side - 1]!,
  };
}

export function hasWon(match: CompetitionMatch, side: SideNumber): boolean {
  const { status, team1Id, team2Id, outcome } = match;
  const [own, other] = side === 1 ? [team1Id, team2Id] : [team2Id, team1Id];
  return status === CompetitionMatchStatus.Completed && (outcome.winner === side || Boolean(own && !other));
}

export const hasScore = (set: CompetitionScore) => set.team1Score !== null || set.team2Score !== null;

/** A set, or the marker for sets that do not fit. */
export type ScoreColumn = Pick<CompetitionScore, 'team1Score' | 'team2Score'> | 'more';

const NO_SCORE: ScoreColumn = { team1Score: null, team2Score: null };

/** The latest sets that have a score. */
export function listColumns(match: CompetitionMatch): ScoreColumn[] {
  const sets = match.scores.filter(hasScore).sort((a, b) => a.createdAt - b.createdAt);
  if (!sets.length) return match.isCompleted ? [] : [NO_SCORE];
  return sets.length > MAX_SETS ? ['more', ...sets.slice(-MAX_SETS)] : sets;
}

/** The first sets. A tiebreaker shows only once it has a score. */
export function bracketColumns({ scores }: CompetitionMatch): ScoreColumn[] {
  if (!scores.length) return [NO_SCORE];
  const sets = scores
    .filter((set) => set.scoreType === CompetitionScoreType.Standard || hasScore(set))
    .sort((a, b) => a.createdAt - b.createdAt);
  return sets.length > MAX_SETS ? [...sets.slice(0, MAX_SETS), 'more'] : sets;
}
