import {
  CompetitionMatchStatus,
  hasCounted,
  MOST_NAMED_PLAYERS,
  MOST_SETS,
  type Id,
  type MatchSummaryPlayerRecord,
  type MatchSummaryRecord,
} from '../../contract/index.ts';
import type { Frozen } from '../core/data/db.ts';
import type { User } from '../core/data/users.ts';

/** The current state of a meet or competition match, with its summary record. */
export interface Facts {
  record: Frozen<MatchSummaryRecord>;
  /** "meet.57" or "competition.<id>". */
  activity: string;
  /** What makes a side another one. Its players may change without that. */
  definitions: [string, string];
  isFinished: boolean;
  /**
   * Members of preset teams who didn't come. They stay in the record, because a host may take that back, but the result
   * isn't theirs.
   */
  absent: ReadonlySet<MatchSummaryPlayerRecord['context_id']>;
  isSeenBy(viewer: User): boolean;
}

type Finished = Pick<MatchSummaryRecord, 'status' | 'scores' | 'team1' | 'team2'>;

type Points = Pick<MatchSummaryRecord['scores'][number], 'team1_score' | 'team2_score'>;

/** A best of three may be over after two sets. */
const wasPlayed = (set: Points) => set.team1_score != null || set.team2_score != null;

/** Completed, with players on both sides and at least one set that counts. */
export const isFinished = ({ status, scores, team1, team2 }: Frozen<Finished>): boolean =>
  status === CompetitionMatchStatus.Completed &&
  team1.players.length > 0 &&
  team2.players.length > 0 &&
  scores.some(hasCounted);

/** The side that won more sets, or null for a tie. */
export function winnerOf(sets: readonly Points[]): 1 | 2 | null {
  const lead = sets
    .filter(hasCounted)
    .reduce((sum, set) => sum + Math.sign(set.team1_score! - set.team2_score!), 0);
  return lead === 0 ? null : lead > 0 ? 1 : 2;
}

type Players = readonly Frozen<MatchSummaryPlayerRecord>[];

/**
 * The record for a response. It omits sets that were not played, and lists only some players of a very large side, those
 * in `wanted` first, and the first sets of older matches that have more than are allowed today. Statistics count all of
 * them.
 */
export function shortened(
  record: Frozen<MatchSummaryRecord>,
  wanted: ReadonlySet<Id | null>,
): Frozen<MatchSummaryRecord> {
  const few = (players: Players): Players => {
    if (players.length <= MOST_NAMED_PLAYERS) return players;
    const first = players.filter(({ user_id }) => wanted.has(user_id));
    return [...new Set([...first, ...players])].slice(0, MOST_NAMED_PLAYERS);
  };
  return {
    ...record,
    team1: { ...record.team1, players: few(record.team1.players) },
    team2: { ...record.team2, players: few(record.team2.players) },
    scores: record.scores
      .filter(wasPlayed)
      .slice(0, MOST_SETS)
      .map((set) => ({
        ...set,
        team1_players: few(set.team1_players),
        team2_players: few(set.team2_players),
      })),
  };
}
