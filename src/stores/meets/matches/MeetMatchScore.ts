import { local, model, nullable, number, text, type Wire } from '../../base';
import type { CompetitionStatsSummary } from '../../competitions/CompetitionStatsSummary';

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
  /** The user has entered points that the server does not know yet: no reply may take them back. */
  isUnsent = false;

  override parseJson(wire?: Wire | null): this {
    const isKept = wire && this.isUnsent;
    return super.parseJson(isKept ? { ...wire, team1_score: undefined, team2_score: undefined } : wire);
  }
}
