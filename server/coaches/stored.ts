import type { CoachRecord } from '../../contract/index.ts';
import { collection, type Frozen } from '../core/data/db.ts';

interface CoachDocument extends Omit<CoachRecord, 'community_ids' | 'last_seen' | 'media'> {
  /** Ids of stored pictures, in display order. */
  media: string[];
}

/** A user's coach profile for one sport. */
export type Coach = Frozen<CoachDocument>;

export const coaches = collection<CoachDocument>('coaches', {
  numbered: true,
  indexes: ['user_id', 'sport_id', 'status'],
});
