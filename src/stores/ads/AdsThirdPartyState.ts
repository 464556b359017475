import { FeatureFlags } from 'contract';
import { computed, observable, runInAction } from 'mobx';
import { adsKit, type ConsentStatus } from '~/platform/ads';
import { BaseState } from '../base';

const PLACEMENT_FLAGS: readonly FeatureFlags[] = [
  FeatureFlags.AdsTopBanner,
  FeatureFlags.AdsInterstitial,
  FeatureFlags.AdsTransitionMRECT,
];

/** Whether third-party ads may be shown, and their ad unit ids. */
export class AdsThirdPartyState extends BaseState {
  /** The SDK is initialised. */
  @observable accessor loaded = false;
  @observable accessor consentStatus: ConsentStatus = 'unknown';
  @observable accessor isConsentFormAvailable = false;
  @observable accessor canRequestAds = false;

  /** The unit ids from the server's variables. */
  @observable accessor configuredBannerAdId: string | null = null;
  @observable accessor configuredInterstitialAdId: string | null = null;
  @observable accessor configuredMRECTAdId: string | null = null;

  get featureUnlocked(): boolean {
    return PLACEMENT_FLAGS.some((flag) => this.hasFlag(flag));
  }

  get bannerAdId(): string {
    return this.testUnitIds?.banner ?? this.configuredBannerAdId ?? '';
  }

  get interstitialAdId(): string {
    return this.testUnitIds?.interstitial ?? this.configuredInterstitialAdId ?? '';
  }

  get mrectAdId(): string {
    return this.testUnitIds?.mrect ?? this.configuredMRECTAdId ?? '';
  }

  /** The SDK throws on an empty unit id, so each placement also needs its own. */
  @computed get adsEnabled(): boolean {
    return this.loaded && this.canRequestAds && this.bannerAdId !== '';
  }

  @computed get hasTopBanner(): boolean {
    return this.adsEnabled && this.hasFlag(FeatureFlags.AdsTopBanner);
  }

  get hasInterstitial(): boolean {
    return this.adsEnabled && this.hasFlag(FeatureFlags.AdsInterstitial) && this.interstitialAdId !== '';
  }

  get hasTransitionAd(): boolean {
    return this.adsEnabled && this.hasFlag(FeatureFlags.AdsTransitionMRECT) && this.mrectAdId !== '';
  }

  /** The unit ids stay: they belong to the app, not to the user. */
  override async reset(): Promise<void> {
    runInAction(() => {
      this.loaded = this.isConsentFormAvailable = this.canRequestAds = false;
      this.consentStatus = 'unknown';
    });
  }

  private get testUnitIds() {
    return this.states.app.isStagingEnv ? adsKit?.testUnitIds : undefined;
  }

  private hasFlag(flag: FeatureFlags): boolean {
    return this.states.user.featureFlags.includes(flag);
  }
}
