import type { ReviewStatsRecord } from 'contract';
import { model, number, records } from '../base';

/** A player's review counts. */
export class PlayerReviewStats extends model<ReviewStatsRecord>()({
  /** How many people have endorsed the player. */
  endorsements: number('num_endorsers'),
  /** Endorsements are counted per tag. Feedback and warnings have no tag. */
  counts: records<ReviewStatsRecord['counts'][number], 'counts'>('counts'),
}) {}
