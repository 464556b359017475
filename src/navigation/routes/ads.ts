/*
 * Lists the routes of the ad pages and the market page, with modules imported on demand.
 */
import { overlay } from './rows';

/**
 * `:campaignId/:context` needs two segments after `ads`, so it cannot catch the two literal rows,
 * which have one.
 */
export default [
  overlay('/overlays/ads/third-party-consent', () => import('~/overlays/ads/ThirdPartyAdsConsentOverlay')),
  overlay('/overlays/ads/transition-mrect', () => import('~/overlays/ads/TransitionMRECTOverlay')),
  overlay('/overlays/ads/:campaignId/:context', () => import('~/overlays/ads/AdCampaignDetailOverlay')),
  overlay('/overlays/market', () => import('~/overlays/ads/MarketOverlay'), { addressable: true }),
];
