export { AdAsset } from './AdAsset';
export { AdCampaign } from './AdCampaign';
export { AdsServices } from './AdsServices';
export { AdsState } from './AdsState';
export { type ZMInterstitialAd } from './ZMInterstitialAd';
