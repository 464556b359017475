import { observable } from 'mobx';
import { BaseState } from '../base';

/** Ads of outside networks. */
export class AdsThirdPartyState extends BaseState {
  @observable accessor adsEnabled = false;
  @observable accessor bannerAdId = '';
  /** One shows above all pages. */
  @observable accessor hasTopBanner = false;

  /** The places for ads that the server names. */
  @observable accessor configuredBannerAdId: string | null = null;
  @observable accessor configuredInterstitialAdId: string | null = null;
  @observable accessor configuredMRECTAdId: string | null = null;
}
