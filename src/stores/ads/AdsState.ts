/*
 * Holds the ad campaigns in memory, picks the images for each placement from them, and keeps a
 * stored copy for the next start. A list from the server goes through `merge`, after which
 * `AdsServices.loadAds` calls `preload` and `offlineSave`. `offlineLoad` rebuilds the list from
 * that copy.
 */
import { type AdCampaignRecord, AdType } from 'contract';
import { computed, observableRef, runInAction } from 'mobx';
import { Logger } from '~/common/logging';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { time } from '~/common/timings';
import { preloadPictures } from '~/platform/picture-cache';
import { BaseState, type Wire } from '../base';
import type { AdAsset } from './AdAsset';
import { AdCampaign } from './AdCampaign';
import { AdsThirdPartyState } from './AdsThirdPartyState';

interface AdsCopy {
  ads?: Wire[];
  third_party?: Partial<Record<'banner_ad_id' | 'interstitial_ad_id' | 'mrect_ad_id', string | null>>;
}

/** The campaigns of the community's partners, and the state of third-party ads. */
export class AdsState extends BaseState {
  readonly thirdParty = new AdsThirdPartyState(this.states);
  /** Replaced, never mutated. */
  @observableRef accessor campaigns: readonly AdCampaign[] = [];

  /** For the home tab, in the user's language. */
  @computed get banners(): readonly AdAsset[] {
    return this.assetsOf(AdType.Banner);
  }

  /** For the cards in lists. */
  @computed get thumbnails(): readonly AdAsset[] {
    return this.assetsOf(AdType.Thumbnail);
  }

  private assetsOf(type: AdType): AdAsset[] {
    const { locale } = this.states.user;
    // The language is settled per campaign before the type is looked at. For a Vietnamese user, a
    // campaign with an English banner and a Vietnamese carousel image therefore gives no banner at
    // all, since its one Vietnamese asset rules out the English fallback.
    return this.campaigns
      .flatMap((campaign) => campaign.assetsIn(locale))
      .filter((asset) => asset.type === type);
  }

  getCampaignById(id: string): AdCampaign | undefined {
    return this.campaigns.find((campaign) => campaign.id === id);
  }

  /** Stored campaigns keep their identity, and those missing from the list are kept. */
  @time('STATES: ads.merge')
  merge(records: readonly AdCampaignRecord[] | null | undefined): AdCampaign[] {
    if (!records?.length) return [];
    return runInAction(() => {
      // A map keeps the position of a key that is set again, so known campaigns stay in place and
      // new ones go to the end: with a and b held, records b and c give the list a, b, c and
      // return b, c. An id that occurs twice in the records ends up as one campaign.
      const held = new Map(this.campaigns.map((campaign) => [campaign.id, campaign]));
      const merged = records.map((record) => {
        const campaign = held.get(record.id)?.parseJson(record) ?? new AdCampaign(this.states, record);
        held.set(record.id, campaign);
        return campaign;
      });
      this.campaigns = [...held.values()];
      return merged;
    });
  }

  /** Preloads the images, so that an ad never appears without one. */
  preload(): void {
    // Takes the images of all languages and placements, so a later change of locale finds them
    // requested already.
    const urls = this.campaigns.flatMap(({ assets }) => assets.map(({ imageUrl }) => imageUrl));
    if (urls.length) preloadPictures(urls).catch((error) => Logger.warn('ADS', error));
  }

  /**
   * The list is emptied before the promise is returned. `loadAds` relies on this when it calls
   * `reset` without awaiting it and merges right after.
   */
  override async reset(): Promise<void> {
    runInAction(() => (this.campaigns = []));
  }

  /**
   * Consent and the SDK's loaded flag are left out, so after a restart third-party ads stay off
   * until the SDK has started again.
   */
  override async offlineSave(): Promise<void> {
    const { thirdParty } = this;
    Storage.locals.saveCopy(LocalsStorageKeys.AdsState, () => ({
      ads: this.campaigns.map((campaign) => campaign.toJSON()),
      third_party: {
        banner_ad_id: thirdParty.configuredBannerAdId,
        interstitial_ad_id: thirdParty.configuredInterstitialAdId,
        mrect_ad_id: thirdParty.configuredMRECTAdId,
      },
    }));
  }

  @time('STATES: ads.offlineLoad')
  override offlineLoad(): Promise<void> {
    this.restore<AdsCopy>(LocalsStorageKeys.AdsState, ({ ads = [], third_party: ids = {} }) => {
      const rebuilt = this.restored(AdCampaign, ads);
      runInAction(() => {
        this.campaigns = rebuilt;
        this.thirdParty.configuredBannerAdId = ids.banner_ad_id ?? null;
        this.thirdParty.configuredInterstitialAdId = ids.interstitial_ad_id ?? null;
        this.thirdParty.configuredMRECTAdId = ids.mrect_ad_id ?? null;
      });
    });
    return super.offlineLoad();
  }
}
