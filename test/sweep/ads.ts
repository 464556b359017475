/*
 * Rows for pages around advertising, visited as Linh.
 */
import type { AdCampaignRecord } from 'contract';
import type { Row } from './Row';

export default [
  { route: '/overlays/ads/third-party-consent', user: 'linh', text: 'Help keep Zumaro free' },
  {
    route: '/overlays/ads/:campaignId/:context',
    user: 'linh',
    async find(api) {
      const { ads } = await api.send('GET', '/ads');
      // The campaign is found by its vendor's name, so the row doesn't depend on a fixed id.
      const { id } = ads.find(({ vendor }: AdCampaignRecord) => vendor.name === 'Saigon Racket House');
      return `/overlays/ads/${id}/home_banner`;
    },
    text: 'See the shop',
  },
  { route: '/overlays/market', user: 'linh', text: 'Want your business here?' },
  {
    route: '/overlays/ads/transition-mrect',
    user: 'linh',
    // Without an ad network the page would close at once.
    models: ({ states }) => {
      // Defining the property on the object itself works even if the name is an inherited getter,
      // which a plain assignment couldn't override.
      Object.defineProperty(states.ads.thirdParty, 'hasTransitionAd', { value: true });
      return {};
    },
    text: /^(\d|Continue)$/,
  },
] satisfies Row[];
