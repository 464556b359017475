import type { AdCampaignRecord } from 'contract';
import { path } from '~/common/http';
import { BaseAPI } from '../base';

export class AdsAPI extends BaseAPI {
  getAds() {
    return this.gateway.sendWithToken<{ ads: AdCampaignRecord[] }>('GET', '/ads');
  }

  /** `context` names where the campaign was opened from, such as "home_banner". */
  getAdCampaign(campaignId: string, context: string) {
    return this.gateway.sendWithToken<AdCampaignRecord>('GET', path`/ads/${campaignId}`, { context });
  }
}
