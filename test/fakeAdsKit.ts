import { View } from 'react-native';
import type { AdsKit, ConsentInformation, InterstitialEvents } from '~/platform/ads';

export const CONSENT = {
  required: { status: 'required', isFormAvailable: true, canRequestAds: false },
  given: { status: 'obtained', isFormAvailable: true, canRequestAds: true },
} satisfies Record<string, ConsentInformation>;

/** Use it with `jest.mock('~/platform/ads', () => require('test/fakeAdsKit'))`, and `resetAdsKit` before each test. */
export const adsKit = {
  testUnitIds: { banner: 'test-banner', interstitial: 'test-interstitial', mrect: 'test-mrect' },
  setMaxContentRating: jest.fn(),
  requestTrackingPermission: jest.fn(),
  initialize: jest.fn(),
  updateConsent: jest.fn(),
  showConsentForm: jest.fn(),
  resetConsent: jest.fn(),
  createInterstitial: jest.fn(),
  Banner: View as never,
} satisfies AdsKit;

/** Every call succeeds, and the user has consented. */
export function resetAdsKit(): void {
  for (const call of Object.values(adsKit))
    if (jest.isMockFunction(call)) call.mockReset().mockResolvedValue(undefined);
  adsKit.updateConsent.mockResolvedValue(CONSENT.given);
}

/** Interstitials load at once, and `onShow` plays the SDK's part from there. Without it they never load. */
export function serveInterstitials(onShow?: (events: InterstitialEvents) => unknown): void {
  adsKit.createInterstitial.mockImplementation((_unitId, _keywords, events: InterstitialEvents) => {
    if (onShow) events.onLoaded();
    return { show: async () => onShow?.(events), dispose() {} };
  });
}
