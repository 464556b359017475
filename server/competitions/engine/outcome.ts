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
  /** The winning side, or 0 for a tie. */
  winner: 0 | 1 | 2;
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

const ahead = ([one, two]: Both<number>): Outcome['winner'] => (one === two ? 0 : one > two ? 1 : 2);

/** The outcome by the entered scores, ignoring forfeits. */
function played({ scores }: Pick<Match, 'scores'>): Outcome {
  const counted = scores.filter(hasCounted);
  const sets = setsWon(counted);
  const standard = counted.filter(({ score_type }) => score_type !== CompetitionScoreType.Tiebreaker);
  const total = (side: 'team1_score' | 'team2_score') => counted.reduce((sum, set) => sum + set[side]!, 0);
  const winner = ahead(sets);
  return {
    winner,
    sets,
    points: [total('team1_score'), total('team2_score')],
    isByTiebreaker: winner !== 0 && standard.length < counted.length && ahead(setsWon(standard)) === 0,
  };
}

const FORFEIT = CompetitionMatchTeamStatus.Forfeit;

const isCompleted = ({ status }: Match) => status === CompetitionMatchStatus.Completed;

/**
 * Whether each side has forfeited this match or the competition. The latter affects only unfinalised matches.
 */
export function forfeitedSides(match: Match, teams: TeamsById): Both<boolean> {
  const isOut = (id: Uuid | null) =>
    !isCompleted(match) && id != null && teams.get(id)?.status === CompetitionTeamStatus.Forfeit;
  return [
    match.team1_status === FORFEIT || isOut(match.team1_id),
    match.team2_status === FORFEIT || isOut(match.team2_id),
  ];
}

/** The outcome for the standings, or null while undecided. A forfeit is a loss regardless of the scores. */
export function outcomeOf(match: Match, teams: TeamsById, forfeitScore: number): Outcome | null {
  if (match.team1_id == null || match.team2_id == null) return null;
  const [one, two] = forfeitedSides(match, teams);
  if (!one && !two) return isCompleted(match) ? played(match) : null;
  const side = (hasWon: boolean, value: number) => (hasWon ? value : 0);
  const [first, second] = [!one, !two];
  return {
    winner: first ? 1 : second ? 2 : 0,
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
