import { path } from '~/common/http';
import { BaseAPI } from '../base';

export class AdsAPI extends BaseAPI {
  getAds() {
    return this.gateway.sendWithToken('GET', '/ads');
  }

  /** The context tells from where it was opened, as in "home_banner". */
  getAdCampaign(campaignId: string, context: string) {
    return this.gateway.sendWithToken('GET', path`/ads/${campaignId}`, { context });
  }
}
