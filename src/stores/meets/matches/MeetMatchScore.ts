import { CompetitionScoreType, type MeetMatchScoreRecord } from 'contract';
import { observable } from 'mobx';
import { local, model, nullable, number, oneOf, text } from '../../base';
import type { CompetitionStatsSummary } from '../../competitions/stats/CompetitionStatsSummary';

/** One set of a match. */
export class MeetMatchScore extends model<MeetMatchScoreRecord, 'stat_change_id'>()({
  id: text('id'),
  scoreType: oneOf('score_type', CompetitionScoreType.Standard as CompetitionScoreType),
  /** Null until it is entered. */
  team1Score: nullable(number('team1_score')),
  team2Score: nullable(number('team2_score')),
  statsSummary: local<readonly CompetitionStatsSummary[]>('stats_summary', []),
  statChangeId: nullable(text('stat_change_id')),
  createdAt: number('created_at'),
}) {
  /** Live scoring shows the second side on the left. Never sent to the server. */
  @observable accessor isSwapTeam = false;
  /** Points entered on this device have failed to save, and are being retried. */
  @observable accessor isUnsaved = false;
}
