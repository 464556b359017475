/*
 * Sends the award requests, each with the session's token. `settingsOf` picks the editable fields,
 * so that a creation can send them beside the award's ids and type, and an update can send them
 * alone. Callers must unpack the answers differently: a creation returns a single record, while
 * loading and updating return a list.
 */
import type { AwardRecord, AwardStatus } from 'contract';
import { path } from '~/common/http';
import { BaseAPI, type Wire } from '../base';
import type { Award } from './Award';

/** What the editors change. */
export const settingsOf = (award: Award) => ({
  name: award.name,
  description: award.description,
  image_key: award.imageKey,
  recipient_type: award.recipientType,
  recipient_id: award.recipientId,
  source_type: award.sourceType,
});

export class AwardsAPI extends BaseAPI {
  loadAward(awardId: string) {
    return this.gateway.sendWithToken<AwardRecord[]>('GET', path`/awards/${awardId}`);
  }
  /**
   * Attempts that repeat a `requestId` are meant to create one award, so a retry must pass the id
   * of the first attempt.
   */
  addAward(award: Award, requestId?: string) {
    const request = {
      community_id: award.communityId,
      competition_id: award.competitionId,
      group_id: award.groupId,
      sport_id: award.sportId,
      type: award.type,
      ...settingsOf(award),
    };
    return this.gateway.sendWithToken<AwardRecord>('POST', '/awards', request, { requestId });
  }
  /** Omitted fields are left unchanged. */
  updateAward(awardId: string, changes: Wire) {
    return this.gateway.sendWithToken<AwardRecord[]>('PUT', path`/awards/${awardId}`, changes);
  }
  updateStatus(awardId: string, status: AwardStatus) {
    return this.gateway.sendWithToken<AwardRecord[]>('PUT', path`/awards/${awardId}/status`, { status });
  }
  deleteAward(awardId: string) {
    return this.gateway.sendWithToken('DELETE', path`/awards/${awardId}`);
  }
}
