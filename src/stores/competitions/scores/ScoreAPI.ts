import type { CompetitionScoreRecord, MeetMatchScoreRecord } from 'contract';
import { path } from '~/common/http';
import { BaseAPI } from '../../base';

export type ScoreRecord = CompetitionScoreRecord | MeetMatchScoreRecord;

/** Competition and meet sets share the same endpoints. */
export class ScoreAPI extends BaseAPI {
  /** The response body is a list containing the set. */
  getScore(id: string) {
    return this.gateway.sendWithToken<ScoreRecord[]>('GET', path`/competitions/scores/${id}`);
  }
  createScore(score: object) {
    return this.gateway.sendWithToken<ScoreRecord>('POST', '/competitions/scores', score);
  }
  /** Omitted fields are left unchanged. */
  updateScore(id: string, score: object) {
    return this.gateway.sendWithToken<ScoreRecord>('PUT', path`/competitions/scores/${id}`, score);
  }
  updateScoreParticipants(id: string, score: object) {
    return this.gateway.sendWithToken<CompetitionScoreRecord>(
      'PUT',
      path`/competitions/scores/${id}/participants`,
      score,
    );
  }
  deleteScore(id: string) {
    return this.gateway.sendWithToken('DELETE', path`/competitions/scores/${id}`);
  }
}
