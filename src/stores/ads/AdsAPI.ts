import type { AdCampaignRecord } from 'contract';
import { path } from '~/common/http';
import { BaseAPI } from '../base';

export class AdsAPI extends BaseAPI {
  getAds() {
    return this.gateway.sendWithToken<{ ads: AdCampaignRecord[] }>('GET', '/ads');
  }

  /** The context tells from where it was opened, as in "home_banner". */
  getAdCampaign(campaignId: string, context: string) {
    return this.gateway.sendWithToken<AdCampaignRecord>('GET', path`/ads/${campaignId}`, { context });
  }
}
