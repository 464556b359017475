import type { AdAssetRecord, AdCampaignRecord, Id, Seconds, Uuid } from '../../contract/index.ts';
import { collection, type Frozen } from '../core/data/db.ts';

/** A picture is drawn from these whenever somebody looks at it. */
export interface Poster {
  /** Of an icon of the app. */
  icon: string;
  ground: string;
  ink: string;
  /** A few words each; the first line is the loudest. */
  lines: readonly string[];
}

interface CampaignDocument extends Omit<AdCampaignRecord, 'assets' | 'last_seen'> {
  community_ids: Id[];
  starts: Seconds;
  ends: Seconds;
  assets: (Omit<AdAssetRecord, 'campaign_id' | 'key'> & { poster: Poster })[];
}
export type Campaign = Frozen<CampaignDocument>;

/** What partners of a community offer its players. */
export const campaigns = collection<CampaignDocument>('campaigns', { indexes: ['ends'] });

interface OpeningDocument {
  /** "<campaign> <user>" */
  id: string;
  campaign_id: Uuid;
  last_seen: Seconds;
  /** How often it was opened from each place of the app. */
  opened_from: Record<string, number>;
}

export const openings = collection<OpeningDocument>('ad_openings', { indexes: ['campaign_id'] });
