import {
  CompetitionDrawFormatType,
  CompetitionMatchSourceType,
  CompetitionMatchStatus,
  CompetitionMatchTeamStatus,
  CompetitionPointCalculationType,
  CompetitionScoreType,
  CompetitionStage,
  CompetitionTeamStatus,
} from '../competitions.ts';
import type {
  CompetitionFormat,
  CompetitionMatchRecord,
  CompetitionScoreRecord,
  CompetitionTeamRecord,
} from '../wire/index.ts';
import type { Uuid } from '../wire/units.ts';
import { familyOf } from './drawFamilies.ts';

type Both<T> = readonly [T, T];
type Set = Readonly<Pick<CompetitionScoreRecord, 'score_type' | 'team1_score' | 'team2_score'>>;
type WithPoints = { readonly scores: readonly Omit<Set, 'score_type'>[] };
type Sides = Readonly<
  Pick<CompetitionMatchRecord, 'status' | 'team1_id' | 'team2_id' | 'team1_status' | 'team2_status'>
>;
type Scored = Sides & { readonly scores: readonly Set[] };
type Drawn = Sides & Readonly<Pick<CompetitionMatchRecord, 'stage' | 'round' | 'number' | 'source_type'>>;

/** The teams by id, such as a Map. */
interface Teams {
  get(id: Uuid): Readonly<Pick<CompetitionTeamRecord, 'status' | 'last_status_at'>> | null | undefined;
}
type Ranking = Readonly<Pick<CompetitionFormat, 'point_calculation_type' | 'forfeit_win_score'>>;
type Draw = Readonly<Pick<CompetitionFormat, 'draw_format'>>;

export interface MatchOutcome {
  /** The winning side, 0 for a tie, or null if both sides lost. */
  winner: 0 | 1 | 2 | null;
  sets: Both<number>;
  points: Both<number>;
  /** The match would have been tied without the tiebreaker set. */
  isByTiebreaker: boolean;
}

const { Forfeit } = CompetitionMatchTeamStatus;
const isCompleted = ({ status }: Sides) => status === CompetitionMatchStatus.Completed;
const hasTeams = ({ team1_id, team2_id }: Sides) => team1_id != null && team2_id != null;

/** Whether a side has forfeited this match itself. */
export const isForfeited = ({ team1_status, team2_status }: Sides): boolean =>
  team1_status === Forfeit || team2_status === Forfeit;

/** Two teams have a result, if only a walkover. */
const isPlayed = (match: Sides) => hasTeams(match) && (isCompleted(match) || isForfeited(match));

/**
 * Whether each side has forfeited this match or the competition. The first forfeit decides, and a match that is
 * finalised keeps its result.
 */
export function forfeitedSides(match: Sides, teams: Teams): Both<boolean> {
  if (isCompleted(match) || isForfeited(match))
    return [match.team1_status === Forfeit, match.team2_status === Forfeit];
  const leftAt = (id: Uuid | null) => {
    const team = id == null ? undefined : teams.get(id);
    return team?.status === CompetitionTeamStatus.Forfeit ? team.last_status_at : Infinity;
  };
  const [one, two] = [leftAt(match.team1_id), leftAt(match.team2_id)];
  return [one < Infinity && one <= two, two < Infinity && two <= one];
}

/** Finalised, or forfeited by a side. */
export const isMatchDecided = (match: Sides, teams: Teams): boolean =>
  isCompleted(match) || forfeitedSides(match, teams).includes(true);

const ahead = ([one, two]: Both<number>): 0 | 1 | 2 => (one === two ? 0 : one > two ? 1 : 2);

function totalsOf(sets: readonly Set[]): { sets: Both<number>; points: Both<number> } {
  const won = (side: 1 | -1) =>
    sets.filter((set) => Math.sign(set.team1_score! - set.team2_score!) === side).length;
  const total = (side: 'team1_score' | 'team2_score') => sets.reduce((sum, set) => sum + set[side]!, 0);
  return { sets: [won(1), won(-1)], points: [total('team1_score'), total('team2_score')] };
}

/**
 * The outcome if the match ended now. More sets win, or more points where the competition ranks by them. A forfeit is
 * a loss regardless of the scores.
 */
export function currentOutcome(match: Scored, teams: Teams, format: Ranking): MatchOutcome {
  const [one, two] = forfeitedSides(match, teams);
  if (one || two) {
    const both = (value: number): Both<number> => [one ? 0 : value, two ? 0 : value];
    const winner = one && two ? null : one ? 2 : 1;
    // As many sets as win the match. Not those of the format, which may have changed since for the playoffs.
    const planned = match.scores.filter(({ score_type }) => score_type !== CompetitionScoreType.Tiebreaker);
    const sets = both(Math.floor(planned.length / 2) + 1);
    return { winner, sets, points: both(format.forfeit_win_score), isByTiebreaker: false };
  }
  const byPoints = format.point_calculation_type === CompetitionPointCalculationType.TotalScores;
  const leader = ({ sets, points }: ReturnType<typeof totalsOf>) => ahead(byPoints ? points : sets);
  const entered = match.scores.filter((set) => set.team1_score != null && set.team2_score != null);
  const standard = entered.filter(({ score_type }) => score_type !== CompetitionScoreType.Tiebreaker);
  const totals = totalsOf(entered);
  const winner = leader(totals);
  const hasTiebreaker = standard.length < entered.length;
  return {
    ...totals,
    winner,
    isByTiebreaker: winner !== 0 && hasTiebreaker && leader(totalsOf(standard)) === 0,
  };
}

/** The outcome for the standings, or null while undecided. */
export const matchOutcome = (match: Scored, teams: Teams, format: Ranking): MatchOutcome | null =>
  hasTeams(match) && isMatchDecided(match, teams) ? currentOutcome(match, teams, format) : null;

export const isGenerated = ({ source_type }: Pick<Drawn, 'source_type'>): boolean =>
  source_type === CompetitionMatchSourceType.Generated;

/** Whether the match is a knockout match. */
export const isInBracket = ({ stage }: Pick<Drawn, 'stage'>, format: Draw): boolean =>
  familyOf(format) === 'elimination' || stage !== CompetitionStage.Regular;

const isPoolMatch = (match: Pick<Drawn, 'stage'>, format: Draw) =>
  familyOf(format) === 'pool play' && !isInBracket(match, format);

const bracketsIn = <M extends Drawn>(matches: readonly M[], format: Draw): readonly M[] =>
  matches.filter((match) => isGenerated(match) && isInBracket(match, format));

/** Orders the matches of a team in double elimination: the losers of upper round 3 enter lower round 4. */
const orderInDouble = ({ stage, round }: Pick<Drawn, 'stage' | 'round'>) =>
  stage === CompetitionStage.Consolation ? round! + 1 : 2 * round! - 1.5;

/**
 * The matches whose teams follow from this result: after a pool match all brackets, and in a bracket one match in each
 * later round, and the one for third place. In double elimination, those that either team has reached since.
 */
export function laterMatches<M extends Drawn>(
  match: Drawn,
  matches: readonly M[],
  format: Draw,
): readonly M[] {
  if (isPoolMatch(match, format)) return bracketsIn(matches, format);
  const { stage, round, number } = match;
  if (!isInBracket(match, format) || round == null || number == null) return [];
  if (format.draw_format === CompetitionDrawFormatType.DoubleElimination) {
    const teamsIn = ({ team1_id, team2_id }: Drawn) => [team1_id, team2_id].filter((id) => id != null);
    const teams = new Set(teamsIn(match));
    return matches
      .filter((other) => isGenerated(other) && orderInDouble(other) > orderInDouble(match))
      .toSorted((a, b) => orderInDouble(a) - orderInDouble(b))
      .filter((other) => {
        const depends = teamsIn(other).some((id) => teams.has(id));
        // After a walkover, its other team has played on too.
        if (depends && !isCompleted(other)) for (const id of teamsIn(other)) teams.add(id);
        return depends;
      });
  }
  const later = matches.filter(
    (other) => other.stage === stage && isGenerated(other) && other.round! > round,
  );
  const last = Math.max(...later.map((other) => other.round!));
  return later.filter((other) => {
    const isOnTheWay = other.number === Math.ceil(number / 2 ** (other.round! - round));
    return isOnTheWay || (other.round === last && other.number === 2);
  });
}

/** The later matches that have been played, and have to be reopened before this result can change. */
export const lockingMatches = <M extends Drawn>(
  match: Drawn,
  matches: readonly M[],
  format: Draw,
): readonly M[] =>
  laterMatches(match, matches, format).filter(
    (later) => isPlayed(later) && (isCompleted(later) || isPoolMatch(match, format)),
  );

/** Whether a generated bracket match has a result. From then on, its teams no longer follow from the seeds. */
export const hasBracketBegun = (matches: readonly Drawn[], format: Draw): boolean =>
  bracketsIn(matches, format).some(isPlayed);

/** Opening a match to score it sets 0:0, when nobody has played yet. */
export const hasPoints = ({ scores }: WithPoints): boolean =>
  scores.some(({ team1_score, team2_score }) => Boolean(team1_score || team2_score));

/**
 * Whether a generated bracket match has a result or points, which other seeds would wipe. The pools, which decide the
 * seeds, take no more matches either.
 */
export const areSeedsLocked = (matches: readonly (Drawn & WithPoints)[], format: Draw): boolean =>
  bracketsIn(matches, format).some((match) => isPlayed(match) || hasPoints(match));

/**
 * What changes with a team that comes back after it has left the competition: its matches that are open but for its
 * forfeit, and the later ones. If its place in the playoffs was given away, their seeds follow from it too, and once they
 * have begun, it can't get in.
 */
export function comebackOf<M extends Drawn>(
  teamId: Uuid,
  matches: readonly M[],
  format: Draw,
): { later: readonly M[]; locking: readonly M[] } {
  const isOwn = (match: Drawn) => match.team1_id === teamId || match.team2_id === teamId;
  const brackets = bracketsIn(matches, format);
  if (familyOf(format) === 'pool play' && !brackets.some(isOwn)) {
    const played = brackets.filter(isPlayed);
    return played.length ? { later: [], locking: played } : { later: brackets, locking: [] };
  }
  const open = matches.filter((match) => isOwn(match) && !isCompleted(match) && !isForfeited(match));
  return {
    later: open.flatMap((match) => laterMatches(match, matches, format)),
    locking: open.flatMap((match) => lockingMatches(match, matches, format)),
  };
}
