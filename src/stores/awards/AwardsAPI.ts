import type { AwardRecord, AwardStatus } from 'contract';
import { path } from '~/common/http';
import { BaseAPI } from '../base';
import type { Award } from './Award';

const changesOf = (award: Award) => ({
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
  addAward(award: Award) {
    return this.gateway.sendWithToken<AwardRecord>('POST', '/awards', {
      community_id: award.communityId,
      competition_id: award.competitionId,
      group_id: award.groupId,
      sport_id: award.sportId,
      type: award.type,
      ...changesOf(award),
    });
  }
  updateAward(awardId: string, award: Award) {
    return this.gateway.sendWithToken<AwardRecord[]>('PUT', path`/awards/${awardId}`, changesOf(award));
  }
  updateStatus(awardId: string, status: AwardStatus) {
    return this.gateway.sendWithToken<AwardRecord[]>('PUT', path`/awards/${awardId}/status`, { status });
  }
  deleteAward(awardId: string) {
    return this.gateway.sendWithToken('DELETE', path`/awards/${awardId}`);
  }
}
