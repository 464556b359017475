import { CompetitionMatchStatus, type Id, type MatchSummaryRecord, type Uuid } from '../../contract/index.ts';
import type { Frozen } from '../core/data/db.ts';
import type { User } from '../core/data/users.ts';

/** The participant ids of one side. */
export type Roster = readonly (Id | Uuid)[];

/** The current state of a meet or competition match, with its summary record. */
export interface Facts {
  record: Frozen<MatchSummaryRecord>;
  /** "meet.57" or "competition.<id>". */
  activity: string;
  isFinished: boolean;
  isSeenBy(viewer: User): boolean;
}

type Finished = Pick<MatchSummaryRecord, 'status' | 'scores' | 'team1' | 'team2'>;

const hasCounted = (set: Pick<MatchSummaryRecord['scores'][number], 'team1_score' | 'team2_score'>) =>
  set.team1_score != null && set.team2_score != null;

/** Completed, with players on both sides and at least one set that counts. */
export const isFinished = ({ status, scores, team1, team2 }: Frozen<Finished>): boolean =>
  status === CompetitionMatchStatus.Completed &&
  team1.players.length > 0 &&
  team2.players.length > 0 &&
  scores.some(hasCounted);

/** The side that won more sets, or null for a tie. */
export function winnerOf(sets: readonly Parameters<typeof hasCounted>[0][]): 1 | 2 | null {
  const lead = sets
    .filter(hasCounted)
    .reduce((sum, set) => sum + Math.sign(set.team1_score! - set.team2_score!), 0);
  return lead === 0 ? null : lead > 0 ? 1 : 2;
}
