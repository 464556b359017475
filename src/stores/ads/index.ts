export { AdAsset } from './AdAsset';
export { AdCampaign, type Vendor } from './AdCampaign';
export { AdsServices } from './AdsServices';
export { AdsState } from './AdsState';
export { ThirdPartyAdInteractionResult, type ZMInterstitialAd } from './ZMInterstitialAd';
