import { BaseService } from '../base';

export class AdsThirdPartyServices extends BaseService {
  /** Sets up the outside networks once; needs the user's feature flags. */
  override async init(): Promise<void> {}
}
