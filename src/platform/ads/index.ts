import type { AdsKit } from './AdsKit';

export type * from './AdsKit';

/**
 * Null in a build without the network's app ids. Its native SDK is not linked then (see
 * react-native.config.js), and the bundler drops the `require`.
 */
export const adsKit: AdsKit | null =
  process.env.EXPO_PUBLIC_ADMOB_ANDROID_APP_ID && process.env.EXPO_PUBLIC_ADMOB_IOS_APP_ID
    ? (require('./mobileAdsKit') as typeof import('./mobileAdsKit')).mobileAdsKit
    : null;
