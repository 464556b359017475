import { type CoachMediaRecord, type CoachRecord, CoachStatus } from 'contract';
import { path } from '~/common/http';
import { BaseAPI, listed, type Wire } from '../base';

export interface CoachesQuery {
  userId?: number;
  communityIds: readonly number[];
  sportIds: readonly number[];
  excludeUserIds: readonly number[];
  skip: number;
}

export class CoachAPI extends BaseAPI {
  loadCoaches({ userId, communityIds, sportIds, excludeUserIds, skip }: CoachesQuery) {
    return this.gateway.sendWithToken<CoachRecord[]>('GET', '/coaches', {
      user_id: userId,
      community_ids: listed(communityIds),
      sport_ids: listed(sportIds),
      exclude_user_ids: listed(excludeUserIds),
      status: CoachStatus.Active,
      denormalized: true,
      skip: skip || undefined,
    });
  }
  loadCoach(coachId: number) {
    return this.gateway.sendWithToken<CoachRecord>('GET', path`/coaches/${coachId}`, { denormalized: true });
  }
  createCoach(coach: Wire, requestId?: string) {
    return this.gateway.sendWithToken<CoachRecord>('POST', '/coaches', coach, { requestId });
  }
  updateCoach(coachId: number, coach: Wire) {
    return this.gateway.sendWithToken<CoachRecord>('PUT', path`/coaches/${coachId}`, coach);
  }
  deleteCoachProfile(coachId: number) {
    return this.gateway.sendWithToken('DELETE', path`/coaches/${coachId}`);
  }
  createCoachMedia(coachId: number, media_id: string) {
    return this.gateway.sendWithToken<CoachMediaRecord>('POST', path`/coaches/${coachId}/media`, {
      media_id,
    });
  }
  deleteCoachMedia(coachId: number, mediaId: string) {
    return this.gateway.sendWithToken('DELETE', path`/coaches/${coachId}/media/${mediaId}`);
  }
}
