import type { AdAssetRecord, AdCampaignRecord, Id, Seconds, Uuid } from '../../contract/index.ts';
import { collection, type Frozen } from '../core/data/db.ts';

/** The description from which an ad's image is rendered on request. */
export interface Poster {
  /** The name of one of the app's icons. */
  icon: string;
  ground: string;
  ink: string;
  /** A few words each. The first line is the headline. */
  lines: readonly string[];
}

interface CampaignDocument extends Omit<AdCampaignRecord, 'assets' | 'last_seen'> {
  community_ids: Id[];
  starts: Seconds;
  ends: Seconds;
  assets: (Omit<AdAssetRecord, 'campaign_id' | 'key'> & { poster: Poster })[];
}
export type Campaign = Frozen<CampaignDocument>;

/** Ad campaigns by a community's partners. */
export const campaigns = collection<CampaignDocument>('campaigns', { indexes: ['ends'] });

interface OpeningDocument {
  /** "<campaign> <user>" */
  id: string;
  campaign_id: Uuid;
  last_seen: Seconds;
  /** The number of opens from each placement in the app. */
  opened_from: Record<string, number>;
}

export const openings = collection<OpeningDocument>('ad_openings', { indexes: ['campaign_id'] });
