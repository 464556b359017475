/*
 * Sends changes to a player's stat count and fetches stat summaries, both through the gateway with
 * a token. A change carries a difference and is answered with the new total, while a summary is
 * narrowed by whichever ids the query has.
 */
import {
  type ALL_STAGES,
  type CompetitionStage,
  type CompetitionStatContextType,
  CompetitionStatsSummaryFormat,
  type StatsSummaryRecord,
} from 'contract';
import { APIFetchType, type RenderedImage } from '~/common/http';
import { BaseAPI } from '../../base';

export interface SummaryQuery {
  meetId?: number | null;
  competitionId?: string | null;
  matchId?: string | null;
  scoreId?: string | null;
  format?: CompetitionStatsSummaryFormat;
  competitionStage?: CompetitionStage | typeof ALL_STAGES | null;
}

export interface CountChange {
  contextType: CompetitionStatContextType;
  /** The id of the competition or meet participant. */
  contextId: string | number;
  scoreId: string;
  sportStatId: number;
  /**
   * A difference, not the total: three taps up and one down can go out together as 2.
   */
  diff: number;
}

export class CompetitionStatAPI extends BaseAPI {
  /** `count` of the body is the participant's new total in the set. */
  upsertStat(change: CountChange) {
    return this.gateway.sendWithToken<{ count: number }>('PUT', '/competitions/stats', {
      context_type: change.contextType,
      context_id: change.contextId,
      score_id: change.scoreId,
      sport_stat_id: change.sportStatId,
      diff: change.diff,
    });
  }
  getStatsSummary(query: SummaryQuery) {
    // Only JPG is read as a blob. Any other format, or none, is read as JSON, so callers have to
    // check whether the body is an array.
    const isPicture = query.format === CompetitionStatsSummaryFormat.JPG;
    return this.gateway.sendWithToken<StatsSummaryRecord[] | RenderedImage>(
      'GET',
      '/competitions/stats/summary',
      {
        meet_id: query.meetId,
        competition_id: query.competitionId,
        match_id: query.matchId,
        score_id: query.scoreId,
        format: query.format,
        competition_stage: query.competitionStage,
      },
      { fetchType: isPicture ? APIFetchType.Blob : APIFetchType.JSON },
    );
  }
}
