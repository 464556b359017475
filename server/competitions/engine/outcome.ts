import {
  CompetitionMatchStatus,
  CompetitionMatchTeamStatus,
  CompetitionScoreType,
  CompetitionTeamStatus,
  type Uuid,
} from '../../../contract/index.ts';
import type { Match, Set, TeamsById } from './types.ts';

type Both<T> = readonly [T, T];

export interface Outcome {
  /** The winning side, 0 for a tie, or null if both sides lost. */
  winner: 0 | 1 | 2 | null;
  sets: Both<number>;
  points: Both<number>;
  /** The match would have been tied without the tiebreaker set. */
  isByTiebreaker: boolean;
}

const hasCounted = (set: Set) => set.team1_score != null && set.team2_score != null;

function setsWon(sets: readonly Set[]): Both<number> {
  const won = (side: 1 | -1) =>
    sets.filter((set) => hasCounted(set) && Math.sign(set.team1_score! - set.team2_score!) === side).length;
  return [won(1), won(-1)];
}

const ahead = ([one, two]: Both<number>): 0 | 1 | 2 => (one === two ? 0 : one > two ? 1 : 2);

/** The outcome by the entered scores, ignoring forfeits. */
function played({ scores }: Pick<Match, 'scores'>) {
  const counted = scores.filter(hasCounted);
  const sets = setsWon(counted);
  const standard = counted.filter(({ score_type }) => score_type !== CompetitionScoreType.Tiebreaker);
  const total = (side: 'team1_score' | 'team2_score') => counted.reduce((sum, set) => sum + set[side]!, 0);
  const winner = ahead(sets);
  const points = [total('team1_score'), total('team2_score')] as const;
  const isByTiebreaker = winner !== 0 && standard.length < counted.length && ahead(setsWon(standard)) === 0;
  return { winner, sets, points, isByTiebreaker };
}

const FORFEIT = CompetitionMatchTeamStatus.Forfeit;

const isCompleted = ({ status }: Match) => status === CompetitionMatchStatus.Completed;

/** Whether a side has forfeited this match itself. */
export const isForfeited = ({ team1_status, team2_status }: Match) =>
  team1_status === FORFEIT || team2_status === FORFEIT;

/**
 * Whether each side has forfeited this match or the competition. The latter affects only open matches: a match
 * that the opponent has finalised or forfeited before keeps its result.
 */
export function forfeitedSides(match: Match, teams: TeamsById): Both<boolean> {
  if (isCompleted(match) || isForfeited(match))
    return [match.team1_status === FORFEIT, match.team2_status === FORFEIT];
  const leftAt = (id: Uuid | null) => {
    const team = teams.get(id ?? '');
    return team?.status === CompetitionTeamStatus.Forfeit ? team.last_status_at : Infinity;
  };
  const [one, two] = [leftAt(match.team1_id), leftAt(match.team2_id)];
  return [one < Infinity && one <= two, two < Infinity && two <= one];
}

/** The outcome for the standings, or null while undecided. A forfeit is a loss regardless of the scores. */
export function outcomeOf(match: Match, teams: TeamsById, forfeitScore: number): Outcome | null {
  if (match.team1_id == null || match.team2_id == null) return null;
  const [one, two] = forfeitedSides(match, teams);
  if (!one && !two) return isCompleted(match) ? played(match) : null;
  const side = (hasWon: boolean, value: number) => (hasWon ? value : 0);
  const [first, second] = [!one, !two];
  return {
    winner: first ? 1 : second ? 2 : null,
    sets: [side(first, 1), side(second, 1)],
    points: [side(first, forfeitScore), side(second, forfeitScore)],
    isByTiebreaker: false,
  };
}

/** For brackets: the side that advances, 'nobody' when both forfeited, null while that is open. */
export function advancingSide(match: Match, teams: TeamsById): 1 | 2 | 'nobody' | null {
  const [one, two] = forfeitedSides(match, teams);
  if (one && two) return 'nobody';
  if (one) return 2;
  if (two) return 1;
  return isCompleted(match) ? played(match).winner || null : null;
}
