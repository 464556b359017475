import { BaseService } from '../base';

export class AdsThirdPartyServices extends BaseService {
  /** Called once the user's feature flags are known. No outside network is connected yet. */
  override async init(): Promise<void> {}
}
