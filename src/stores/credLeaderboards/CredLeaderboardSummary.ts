import type { CredLeaderboardSummaryRecord } from 'contract';
import { many, model, number } from '../base';
import { CredLeaderboardRanking } from './CredLeaderboardRanking';

/** The head of the board of one thing that players of a sport are praised for. */
export class CredLeaderboardSummary extends model<CredLeaderboardSummaryRecord>()({
  kudoDimensionId: number('kudo_dimension_id'),
  rankings: many('rankings', () => CredLeaderboardRanking, 'user_id'),
}) {}
