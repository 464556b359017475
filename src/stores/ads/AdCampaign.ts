import type { AdCampaignRecord } from 'contract';
import { many, model, nullable, number, plain, resets, text, type Wire } from '../base';
import { AdAsset } from './AdAsset';

/** The advertiser. */
export type Vendor = AdCampaignRecord['vendor'];

/** An ad campaign of one of the community's partners. */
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

  /** The assets in this language, or the English ones if there are none. */
  assetsIn(locale: string): AdAsset[] {
    const own = this.assets.filter((asset) => asset.locale === locale);
    return own.length ? own : this.assets.filter((asset) => asset.locale === 'en');
  }
}
