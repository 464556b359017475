import type { AdsKit } from './AdsKit';

export type * from './AdsKit';

/** The ad network has no SDK for browsers. */
export const adsKit: AdsKit | null = null;
