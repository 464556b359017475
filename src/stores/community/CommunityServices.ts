import type { CommunityMetricsRecord } from 'contract';
import { path } from '~/common/http';
import { attachModel, BaseAPI, BaseService, type WithModel } from '../base';

class CommunityAPI extends BaseAPI {
  getFeatures(communityId: number) {
    return this.gateway.send<{ metrics: CommunityMetricsRecord }>(
      'GET',
      path`/communities/${communityId}/features`,
    );
  }
}

/** A community's activity metrics. Unknown values are undefined. */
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

  async getFeatures(communityId: number): Promise<WithModel<CommunityFeatures>> {
    return attachModel(await this.api.getFeatures(communityId), ({ metrics }) => ({
      metrics: {
        activitiesCount: metrics?.activities_count,
        sportsCount: metrics?.sports_count,
        groupsCount: metrics?.groups_count,
        playersCount: metrics?.players_count,
      },
    }));
  }
}
