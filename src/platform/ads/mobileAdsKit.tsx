/*
 * Implements `AdsKit` with the Google Mobile Ads SDK and Expo's tracking permission. The methods
 * translate the app's own options and results to and from the SDK's, and keep no state between
 * calls. Each interstitial wraps its own SDK object, whose events go straight to the caller's
 * handlers.
 */
import { CryptoDigestAlgorithm, digestStringAsync } from 'expo-crypto';
import { getTrackingPermissionsAsync, requestTrackingPermissionsAsync } from 'expo-tracking-transparency';
import { Platform } from 'react-native';
import {
  AdEventType,
  AdsConsent,
  AdsConsentDebugGeography,
  type AdsConsentInfoOptions,
  BannerAd,
  BannerAdSize,
  InterstitialAd,
  MaxAdContentRating,
  MobileAds,
  TestIds,
} from 'react-native-google-mobile-ads';
import type { AdsKit, ConsentStatus } from './AdsKit';

export const mobileAdsKit: AdsKit = {
  testUnitIds: { banner: TestIds.ADAPTIVE_BANNER, interstitial: TestIds.INTERSTITIAL, mrect: TestIds.BANNER },

  setMaxContentRating: (rating) =>
    MobileAds().setRequestConfiguration({ maxAdContentRating: MaxAdContentRating[rating] }),

  async requestTrackingPermission() {
    if (Platform.OS !== 'ios') return;
    const { granted, canAskAgain } = await getTrackingPermissionsAsync();
    // After a refusal iOS no longer lets the app ask, so `canAskAgain` is false and the call ends
    // without a prompt.
    if (!granted && canAskAgain) await requestTrackingPermissionsAsync();
  },

  async initialize() {
    await MobileAds().initialize();
  },

  async updateConsent({ testDeviceId, simulateEEA }) {
    const options: AdsConsentInfoOptions = {};
    // The SDK knows a test device by the MD5 digest of its id.
    if (testDeviceId)
      options.testDeviceIdentifiers = [await digestStringAsync(CryptoDigestAlgorithm.MD5, testDeviceId)];
    if (simulateEEA) options.debugGeography = AdsConsentDebugGeography.EEA;
    const { status, isConsentFormAvailable, canRequestAds } = await AdsConsent.requestInfoUpdate(options);
    // The SDK's statuses are in upper case, so `NOT_REQUIRED` becomes `not_required`. The cast
    // relies on both sides using the same words.
    return {
      status: status.toLowerCase() as ConsentStatus,
      isFormAvailable: isConsentFormAvailable,
      canRequestAds,
    };
  },

  async showConsentForm() {
    await AdsConsent.loadAndShowConsentFormIfRequired();
  },

  async resetConsent() {
    AdsConsent.reset();
  },

  createInterstitial(unitId, keywords, events) {
    const ad = InterstitialAd.createForAdRequest(unitId, { keywords });
    // The listeners are attached before `load()`, so that no event of the load is missed.
    ad.addAdEventListener(AdEventType.LOADED, events.onLoaded);
    ad.addAdEventListener(AdEventType.OPENED, events.onOpened);
    ad.addAdEventListener(AdEventType.ERROR, events.onFailed);
    ad.addAdEventListener(AdEventType.CLOSED, events.onClosed);
    ad.load();
    // The SDK throws at once if the ad has not loaded. Being async, `show` turns that into a
    // rejected promise.
    return { show: async () => ad.show(), dispose: () => ad.destroy() };
  },

  Banner: ({ unitId, size, onFailed }) => (
    <BannerAd
      unitId={unitId}
      size={size === 'banner' ? BannerAdSize.ANCHORED_ADAPTIVE_BANNER : BannerAdSize.MEDIUM_RECTANGLE}
      onAdFailedToLoad={onFailed}
    />
  ),
};
