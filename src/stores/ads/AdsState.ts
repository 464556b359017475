import { BaseState } from '../base';
import { AdsThirdPartyState } from './AdsThirdPartyState';

export class AdsState extends BaseState {
  readonly thirdParty = new AdsThirdPartyState(this.states);
}
