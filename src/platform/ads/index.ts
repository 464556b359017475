export { AdBanner } from './AdBanner';

/** The consent that the law of some places asks for. */
export const AdConsent = { Unknown: 0, Required: 1, NotRequired: 2, Obtained: 3 } as const;
export type AdConsent = (typeof AdConsent)[keyof typeof AdConsent];

export interface ConsentInformation {
  status: AdConsent;
  isFormAvailable: boolean;
  canRequestAds: boolean;
}

export interface ConsentWishes {
  testDeviceIds?: string[];
  asIfInEurope?: boolean;
}

export interface InterstitialEvents {
  onLoaded(): void;
  onFailed(): void;
  onClosed(): void;
}

/**
 * The kit of an advertising network. None is connected, so it has no ad to show and nothing to ask consent for; a kit
 * that is connected later fills these same calls.
 */
export const adsKit = {
  async initialize(): Promise<void> {},
  updateConsent: async (_wishes: ConsentWishes): Promise<ConsentInformation> => ({
    status: AdConsent.NotRequired,
    isFormAvailable: false,
    canRequestAds: false,
  }),
  async showConsentForm(): Promise<void> {},
  async resetConsent(): Promise<void> {},
  /** Starts loading. `show` may be called once `onLoaded` has been. */
  createInterstitial(
    _unitId: string,
    _keywords: string[],
    { onFailed }: InterstitialEvents,
  ): { show(): void } {
    setTimeout(onFailed);
    return { show: onFailed };
  },
};
