import type { AdCampaignRecord } from 'contract';
import { many, model, nullable, number, plain, resets, text, type Wire } from '../base';
import { AdAsset } from './AdAsset';

/** The advertiser. */
export type Vendor = AdCampaignRecord['vendor'];

/** What a partner of the community offers its players. */
export class AdCampaign extends model<AdCampaignRecord>()({
  id: text('id'),
  name: text('name'),
  captureUrl: nullable(text('capture_url')),
  vendor: resets(plain('vendor', { id: '', name: '' } as Vendor)),
  assets: resets(many('assets', () => AdAsset)),
  /** When the user last opened it, in Unix seconds. */
  lastSeen: resets(nullable(number('last_seen'))),
}) {
  /** Omits `last_seen`: the server sends it again after a restart. */
  override toJSON(): Wire {
    const { last_seen: _seen, ...copy } = super.toJSON();
    return copy;
  }

  /** Those of one language; where the campaign has none at all, the English ones. */
  assetsIn(locale: string): AdAsset[] {
    const own = this.assets.filter((asset) => asset.locale === locale);
    return own.length ? own : this.assets.filter((asset) => asset.locale === 'en');
  }
}
