import type { APIResponse } from '~/common/http';
import { asyncTime } from '~/common/timings';
import { BaseService } from '../base';
import type { AdCampaign } from './AdCampaign';
import { AdsAPI } from './AdsAPI';
import { AdsThirdPartyServices } from './AdsThirdPartyServices';

/** The campaigns of the community's partners. */
export class AdsServices extends BaseService {
  readonly api = new AdsAPI();
  readonly thirdParty = new AdsThirdPartyServices(this.services, this.states);

  /** With `reset` what is held is dropped first: another community has other partners. */
  @asyncTime()
  async loadAds(reset = false): Promise<APIResponse & { models?: AdCampaign[] }> {
    const response = await this.api.getAds();
    if (response.isOutdated) return response;
    const { ads } = this.states;
    if (reset) void ads.reset();
    const models = response.isSuccess ? ads.merge(response.body?.ads) : [];
    ads.preload();
    void ads.offlineSave();
    return Object.assign(response, { models });
  }

  /** Tells that the user opens the campaign, and from where. */
  @asyncTime()
  async loadAdCampaign(campaignId: string, context: string): Promise<AdCampaign | null> {
    const response = await this.api.getAdCampaign(campaignId, context);
    return (response.isSuccess && this.states.ads.merge([response.body])[0]) || null;
  }
}
