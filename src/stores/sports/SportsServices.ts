import { type APIResponse, path } from '~/common/http';
import { BaseAPI, BaseService } from '../base';

class SportsAPI extends BaseAPI {
  getMetrics() {
    return this.gateway.sendWithToken('GET', '/sports/metrics');
  }
  getSportFeatures(sportId: number) {
    return this.gateway.sendWithToken('GET', path`/sports/${sportId}/features`);
  }
}

export class SportsServices extends BaseService {
  readonly api = new SportsAPI();

  /** How many players and clubs each sport has. */
  getMetrics(): Promise<APIResponse> {
    return this.api.getMetrics();
  }

  getSportFeatures(sportId: number): Promise<APIResponse> {
    return this.api.getSportFeatures(sportId);
  }
}
