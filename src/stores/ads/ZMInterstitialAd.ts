import { timeout } from '~/common/utilities';
import type { AdsKit, Interstitial } from '~/platform/ads';

export const ThirdPartyAdInteractionResult = { Fail: 'fail', Success: 'success' } as const;
export type ThirdPartyAdInteractionResult =
  (typeof ThirdPartyAdInteractionResult)[keyof typeof ThirdPartyAdInteractionResult];
const { Fail, Success } = ThirdPartyAdInteractionResult;

/** How long `show` waits for an ad that is still loading. */
const LOAD_WAIT = 1000;
/** An SDK that has not opened the ad by then must not block the user's action. */
const OPEN_WAIT = 5000;

/** A full-screen ad shown before an action. It starts loading when created and shows only once. */
export class ZMInterstitialAd {
  loaded = false;
  private readonly ad: Interstitial;
  private showing?: Promise<ThirdPartyAdInteractionResult>;
  private settle?: (result: ThirdPartyAdInteractionResult) => void;
  private openTimer?: ReturnType<typeof setTimeout>;

  constructor(kit: AdsKit, adUnitId: string, keywords: string[]) {
    this.ad = kit.createInterstitial(adUnitId, keywords, {
      onLoaded: () => (this.loaded = true),
      onOpened: () => clearTimeout(this.openTimer),
      onFailed: () => this.settle?.(Fail),
      onClosed: () => this.settle?.(Success),
    });
  }

  /** Resolves when the caller may continue, and never rejects. A second call gets the result of the first. */
  show(): Promise<ThirdPartyAdInteractionResult> {
    return (this.showing ??= this.showOnce());
  }

  /** Frees the native ad. Call when the page that requested it closes. */
  dispose(): void {
    this.loaded = false;
    this.settle?.(Fail);
    this.ad.dispose();
  }

  private async showOnce(): Promise<ThirdPartyAdInteractionResult> {
    if (!this.loaded) await timeout(LOAD_WAIT);
    if (!this.loaded) return Fail;
    const result = await new Promise<ThirdPartyAdInteractionResult>((resolve) => {
      this.settle = resolve;
      this.openTimer = setTimeout(() => resolve(Fail), OPEN_WAIT);
      this.ad.show().catch(() => resolve(Fail));
    });
    clearTimeout(this.openTimer);
    return result;
  }
}
