/*
 * Asks the server for sport metrics and passes the replies on as models. Each service method
 * awaits one request and maps the body to itself, so callers get the plain records, and a second
 * call sends a second request.
 */
import type { SportMetricsRecord } from 'contract';
import { path } from '~/common/http';
import { attachModel, BaseAPI, BaseService, type WithModel } from '../base';

class SportsAPI extends BaseAPI {
  getMetrics() {
    return this.gateway.sendWithToken<Record<number, SportMetricsRecord>>('GET', '/sports/metrics');
  }
  getSportFeatures(sportId: number) {
    return this.gateway.sendWithToken<SportMetricsRecord>('GET', path`/sports/${sportId}/features`);
  }
}

export class SportsServices extends BaseService {
  readonly api = new SportsAPI();

  /** How many players and clubs each sport has. */
  async getMetrics(): Promise<WithModel<Record<number, SportMetricsRecord>>> {
    return attachModel(await this.api.getMetrics(), (bySport) => bySport);
  }

  async getSportFeatures(sportId: number): Promise<WithModel<SportMetricsRecord>> {
    return attachModel(await this.api.getSportFeatures(sportId), (metrics) => metrics);
  }
}
