import { BaseService } from '../base';
import { AdsThirdPartyServices } from './AdsThirdPartyServices';

export class AdsServices extends BaseService {
  readonly thirdParty = new AdsThirdPartyServices(this.services, this.states);

  async loadAds(): Promise<void> {}
}
