import type { ComponentType } from 'react';

export type ConsentStatus = 'unknown' | 'required' | 'not_required' | 'obtained';

export interface ConsentInformation {
  status: ConsentStatus;
  isFormAvailable: boolean;
  canRequestAds: boolean;
}

export interface ConsentOptions {
  /** Registers this device as a test device. */
  testDeviceId?: string;
  /** Treats a test device as being in the European Economic Area. */
  simulateEEA?: boolean;
}

export interface InterstitialEvents {
  onLoaded(): void;
  onOpened(): void;
  onFailed(): void;
  onClosed(): void;
}

export interface Interstitial {
  /** Only after `onLoaded`. */
  show(): Promise<void>;
  dispose(): void;
}

export interface BannerProps {
  unitId: string;
  size: 'banner' | 'medium_rectangle';
  onFailed(): void;
}

/** What the app needs of an ad network's SDK. Any call may fail. */
export interface AdsKit {
  /** Units that serve sample ads, for staging. */
  testUnitIds: Record<'banner' | 'interstitial' | 'mrect', string>;
  setMaxContentRating(rating: 'G' | 'PG' | 'T' | 'MA'): Promise<void>;
  /** Shows the iOS tracking prompt if it has not been answered yet. Android has none. */
  requestTrackingPermission(): Promise<void>;
  initialize(): Promise<void>;
  updateConsent(options: ConsentOptions): Promise<ConsentInformation>;
  /** Shows nothing where no consent is required. */
  showConsentForm(): Promise<void>;
  resetConsent(): Promise<void>;
  /** Starts loading at once. */
  createInterstitial(unitId: string, keywords: string[], events: InterstitialEvents): Interstitial;
  Banner: ComponentType<BannerProps>;
}
