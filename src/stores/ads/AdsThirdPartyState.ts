import { observable } from 'mobx';
import { BaseState } from '../base';

/** Ads of outside networks. */
export class AdsThirdPartyState extends BaseState {
  @observable accessor adsEnabled = false;
  @observable accessor bannerAdId = '';
  /** One shows above all pages. */
  @observable accessor hasTopBanner = false;
}
