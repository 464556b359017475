import type { CredLeaderboardSummaryRecord } from 'contract';
import { many, model, number } from '../base';
import { CredLeaderboardRanking } from './CredLeaderboardRanking';

/** The top rankings for one kudo dimension of a sport. */
export class CredLeaderboardSummary extends model<CredLeaderboardSummaryRecord>()({
  kudoDimensionId: number('kudo_dimension_id'),
  numRanked: number('num_ranked'),
  rankings: many('rankings', () => CredLeaderboardRanking, 'user_id'),
}) {}
