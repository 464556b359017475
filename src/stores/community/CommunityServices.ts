import { path } from '~/common/http';
import { BaseAPI, BaseService } from '../base';

class CommunityAPI extends BaseAPI {
  getFeatures(communityId: number) {
    return this.gateway.send('GET', path`/communities/${communityId}/features`);
  }
}

/** How much is going on in a community. What is not known stays empty. */
export interface CommunityFeatures {
  metrics: {
    activitiesCount?: number;
    sportsCount?: number;
    groupsCount?: number;
    playersCount?: number;
  };
}

export class CommunityServices extends BaseService {
  readonly api = new CommunityAPI();

  async getFeatures(communityId: number): Promise<CommunityFeatures> {
    const { isSuccess, body } = await this.api.getFeatures(communityId);
    const metrics = (isSuccess && body?.metrics) || {};
    return {
      metrics: {
        activitiesCount: metrics.activities_count,
        sportsCount: metrics.sports_count,
        groupsCount: metrics.groups_count,
        playersCount: metrics.players_count,
      },
    };
  }
}
