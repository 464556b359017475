import { CompetitionMatchStatus, type Id, type MatchSummaryRecord, type Uuid } from '../../contract/index.ts';
import type { Frozen } from '../core/data/db.ts';
import type { User } from '../core/data/users.ts';

/** Entries in a meet or competition, as they stood on a side. */
export type Roster = readonly (Id | Uuid)[];

/** A match of a meet or a competition as it is now, with everything that is told of it. */
export interface Facts {
  record: Frozen<MatchSummaryRecord>;
  /** "meet.57" or "competition." and its id. */
  activity: string;
  isFinished: boolean;
  isSeenBy(viewer: User): boolean;
}

type Finished = Pick<MatchSummaryRecord, 'status' | 'scores' | 'team1' | 'team2'>;

const hasCounted = (set: Pick<MatchSummaryRecord['scores'][number], 'team1_score' | 'team2_score'>) =>
  set.team1_score != null && set.team2_score != null;

/** Over, with two sides and a set that tells who was better. */
export const isFinished = ({ status, scores, team1, team2 }: Frozen<Finished>): boolean =>
  status === CompetitionMatchStatus.Completed &&
  team1.players.length > 0 &&
  team2.players.length > 0 &&
  scores.some(hasCounted);

/** Whoever has won more sets; null for a draw. */
export function winnerOf(sets: readonly Parameters<typeof hasCounted>[0][]): 1 | 2 | null {
  const lead = sets
    .filter(hasCounted)
    .reduce((sum, set) => sum + Math.sign(set.team1_score! - set.team2_score!), 0);
  return lead === 0 ? null : lead > 0 ? 1 : 2;
}
