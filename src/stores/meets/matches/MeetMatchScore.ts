import type { MeetMatchScoreRecord } from 'contract';
import { local, model, nullable, number, text } from '../../base';
import type { CompetitionStatsSummary } from '../../competitions/stats/CompetitionStatsSummary';

/** One set of a match. */
export class MeetMatchScore extends model<MeetMatchScoreRecord, 'stat_change_id'>()({
  id: text('id'),
  /** Null until it is entered. */
  team1Score: nullable(number('team1_score')),
  team2Score: nullable(number('team2_score')),
  statsSummary: local<readonly CompetitionStatsSummary[]>('stats_summary', []),
  statChangeId: nullable(text('stat_change_id')),
  createdAt: number('created_at'),
}) {}
