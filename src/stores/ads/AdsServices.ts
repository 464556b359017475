import { BaseService } from '../base';
import { AdsThirdPartyServices } from './AdsThirdPartyServices';

export class AdsServices extends BaseService {
  readonly thirdParty = new AdsThirdPartyServices(this.services, this.states);

  /** With `reset` what is held is dropped first. */
  async loadAds(_reset = false): Promise<void> {}
}
