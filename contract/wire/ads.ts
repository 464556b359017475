import type { AdType } from '../ads.ts';
import type { Language } from '../service.ts';
import type { Seconds, Uuid } from './units.ts';

export interface AdCampaignRecord {
  id: Uuid;
  name: string;
  vendor: { id: Uuid; name: string };
  capture_url: string | null;
  last_seen: Seconds | null;
  /** Always present; empty for an ended campaign. */
  assets: AdAssetRecord[];
}

export interface AdAssetRecord {
  id: Uuid;
  campaign_id: Uuid;
  type: AdType;
  locale: Language;
  order: number;
  /** A path under the media root. */
  key: string;
  caption: string | null;
  cta_text: string | null;
  cta_url: string | null;
}
