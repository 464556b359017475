import { type ClubRankingEntry, type ClubStatisticRecord, GroupStatisticsDimensions } from 'contract';
import { model, nullable, number, oneOf, plain } from '../base';

/** One figure or ranking in the club's reports. */
export class GroupStatistics extends model<ClubStatisticRecord, 'target_user_id'>()({
  dimension: oneOf('dimension', GroupStatisticsDimensions.ActivitiesCount as GroupStatisticsDimensions),
  /** The kudo dimension or the stat that a ranking is about. */
  referenceId: nullable(number('reference_id')),
  targetUserId: nullable(number('target_user_id')),
  /** The fill rate is a fraction of 1. */
  value: nullable(plain('value', null as number | readonly ClubRankingEntry[] | null)),
}) {}
