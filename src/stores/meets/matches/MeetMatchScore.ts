import { local, model, nullable, number, text, type Wire } from '../../base';
import type { ScoreEntry } from '../../competitions/scores/ScoreEntry';
import type { CompetitionStatsSummary } from '../../competitions/stats/CompetitionStatsSummary';

/** One set of a match. */
export class MeetMatchScore extends model({
  id: text('id'),
  /** Null until it is entered. */
  team1Score: nullable(number('team1_score')),
  team2Score: nullable(number('team2_score')),
  statsSummary: local<readonly CompetitionStatsSummary[]>('stats_summary', []),
  statChangeId: nullable(text('stat_change_id')),
  createdAt: number('created_at'),
}) {
  /** There from the moment somebody keeps the score on this device: no reply may take back what is not sent yet. */
  entry?: ScoreEntry;

  override parseJson(wire?: Wire | null): this {
    return super.parseJson((wire && this.entry?.sift(wire)) ?? wire);
  }
}
