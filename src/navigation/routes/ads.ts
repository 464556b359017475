import { notBuiltYet } from '../NotBuiltYet';
import { overlay } from './rows';

export default [
  overlay('/overlays/ads/third-party-consent', notBuiltYet('ThirdPartyAdsConsentOverlay')),
  overlay('/overlays/ads/transition-mrect', notBuiltYet('TransitionMRECTOverlay')),
  overlay('/overlays/ads/:campaignId/:context', notBuiltYet('AdCampaignDetailOverlay')),
  overlay('/overlays/market', notBuiltYet('MarketOverlay'), { addressable: true }),
];
