import type { ReviewStatsRecord } from 'contract';
import { model, number, records } from '../base';

/** What others say about a player, in numbers. */
export class PlayerReviewStats extends model<ReviewStatsRecord>()({
  /** How many people have endorsed the player. */
  endorsements: number('num_endorsers'),
  /** Endorsements by strength; feedback and warnings as they are, without a tag. */
  counts: records<ReviewStatsRecord['counts'][number], 'counts'>('counts'),
}) {}
