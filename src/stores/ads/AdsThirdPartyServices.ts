import { FeatureFlags } from 'contract';
import { runInAction } from 'mobx';
import { Platform } from 'react-native';
import { Logger } from '~/common/logging';
import { Storage } from '~/common/storage';
import { adsKit, type AdsKit, type ConsentInformation } from '~/platform/ads';
import { BaseService } from '../base';
import { ZMInterstitialAd } from './ZMInterstitialAd';

/** Third-party ads. Does nothing without an SDK, as in browsers and in builds without ad ids. */
export class AdsThirdPartyServices extends BaseService {
  private starting: Promise<void> | null = null;
  /** Counts sign-outs, so that what the SDK reports late is not applied to the next user. */
  private session = 0;

  private get state() {
    return this.states.ads.thirdParty;
  }

  private get isEEAForced(): boolean {
    return this.states.user.featureFlags.includes(FeatureFlags.AdsEEA);
  }

  /**
   * Call it once the user's feature flags are known. It never rejects: after a failure the next call tries
   * again.
   */
  override async init(force = false): Promise<void> {
    if (!adsKit || this.state.loaded || !(force || this.state.featureUnlocked)) return;
    const starting = (this.starting ??= this.start(adsKit).catch((error) => Logger.warn('ADS', error)));
    await starting;
    if (this.starting === starting) this.starting = null;
  }

  private async start(kit: AdsKit): Promise<void> {
    const { session, state } = this;
    void this.loadBannerIds();
    await kit.setMaxContentRating('MA');
    await kit.requestTrackingPermission();
    await kit.initialize();
    if (session === this.session) await this.syncConsentStatus();
    if (session !== this.session) return;
    if ((state.consentStatus === 'required' && state.isConsentFormAvailable) || this.isEEAForced)
      void this.services.navigation.post('/overlays/ads/third-party-consent');
    state.loaded = true;
  }

  async loadBannerIds(): Promise<void> {
    const prefix = Platform.OS === 'android' ? 'ADMOB_ANDROID' : 'ADMOB_IOS';
    const keys = [`${prefix}_BANNER_ID`, `${prefix}_INTERSTITIAL_ID`, `${prefix}_FULL_MRECT_ID`] as const;
    const { isSuccess, body } = await this.services.app.getVariables(keys);
    if (!isSuccess) return;
    runInAction(() => {
      this.state.configuredBannerAdId = body?.[keys[0]] ?? null;
      this.state.configuredInterstitialAdId = body?.[keys[1]] ?? null;
      this.state.configuredMRECTAdId = body?.[keys[2]] ?? null;
    });
    void this.states.ads.offlineSave();
  }

  /**
   * Call when the page opens, so that the ad has loaded by the time of the action. Null when there is no ad.
   */
  getInterstitialAd(sportId: number | null | undefined): ZMInterstitialAd | null {
    if (!adsKit || !this.state.hasInterstitial) return null;
    const sport = sportId ? Storage.sports.getSportById(sportId) : undefined;
    const keywords = sport ? ['sports', sport.key.replaceAll('_', ' ')] : ['sports'];
    try {
      return new ZMInterstitialAd(adsKit, this.state.interstitialAdId, keywords);
    } catch (error) {
      Logger.warn('ADS', error);
      return null;
    }
  }

  /** Runs `callback` after the transition ad, or at once when there is none. */
  showTransitionMREC(callback: () => unknown): void {
    if (!this.state.hasTransitionAd) callback();
    else void this.services.navigation.post('/overlays/ads/transition-mrect', null, callback);
  }

  /** Null when the request failed; the stored status then stays. */
  async syncConsentStatus(): Promise<ConsentInformation | null> {
    if (!adsKit) return null;
    const { session, state } = this;
    const { isStagingEnv, device } = this.states.app;
    try {
      const consent = await adsKit.updateConsent(
        isStagingEnv ? { testDeviceId: device.deviceId, simulateEEA: this.isEEAForced } : {},
      );
      if (session !== this.session) return null;
      runInAction(() => {
        state.consentStatus = consent.status;
        state.isConsentFormAvailable = consent.isFormAvailable;
        state.canRequestAds = consent.canRequestAds;
      });
      return consent;
    } catch (error) {
      Logger.warn('ADS', error);
      return null;
    }
  }

  /** Rejects when the consent form fails. */
  async requestConsent(): Promise<void> {
    await adsKit?.showConsentForm();
    void this.syncConsentStatus();
  }

  /** Call at sign-out, because one user's consent does not apply to the next. */
  async reset(): Promise<void> {
    this.session++;
    this.starting = null;
    this.state.canRequestAds = false;
    await adsKit?.resetConsent().catch((error) => Logger.warn('ADS', error));
  }
}
