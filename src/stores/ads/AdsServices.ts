import { asyncTime } from '~/common/timings';
import { attachModel, attachModels, BaseService, type WithModel, type WithModels } from '../base';
import type { AdCampaign } from './AdCampaign';
import { AdsAPI } from './AdsAPI';
import { AdsThirdPartyServices } from './AdsThirdPartyServices';

/** The campaigns of the community's partners. */
export class AdsServices extends BaseService {
  readonly api = new AdsAPI();
  readonly thirdParty = new AdsThirdPartyServices(this.services, this.states);

  /** `reset` drops the stored campaigns first: another community has other partners. */
  @asyncTime()
  async loadAds(reset = false): Promise<WithModels<AdCampaign>> {
    const response = await this.api.getAds();
    if (response.isOutdated) return response;
    const { ads } = this.states;
    if (reset) void ads.reset();
    const loaded = attachModels(response, (body) => ads.merge(body.ads));
    ads.preload();
    void ads.offlineSave();
    return loaded;
  }

  /** Also reports the view to the server, with where it was opened from. */
  @asyncTime()
  async loadAdCampaign(campaignId: string, context: string): Promise<WithModel<AdCampaign>> {
    const response = await this.api.getAdCampaign(campaignId, context);
    return attachModel(response, (record) => this.states.ads.merge([record])[0]);
  }
}
