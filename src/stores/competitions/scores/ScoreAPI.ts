import type { CompetitionScoreRecord, MeetMatchScoreRecord } from 'contract';
import { path } from '~/common/http';
import { generateUUID } from '~/common/utilities';
import { BaseAPI } from '../../base';

export type ScoreRecord = CompetitionScoreRecord | MeetMatchScoreRecord;

/** Competition and meet sets share the same endpoints. */
export class ScoreAPI extends BaseAPI {
  private readonly run = generateUUID();
  private lastNumber = 0;

  /** The response body is a list containing the set. */
  getScore(id: string) {
    return this.gateway.sendWithToken<ScoreRecord[]>('GET', path`/competitions/scores/${id}`);
  }
  createScore(score: object) {
    return this.gateway.sendWithToken<ScoreRecord>('POST', '/competitions/scores', score);
  }
  /** Omitted fields are left unchanged. The order lets the server drop a request that hung and arrives after later ones. */
  updateScore(id: string, score: object) {
    const order = { run: this.run, number: (this.lastNumber += 1) };
    const call = path`/competitions/scores/${id}`;
    return this.gateway.sendWithToken<ScoreRecord>('PUT', call, { ...score, order });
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
