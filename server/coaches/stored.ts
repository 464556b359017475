import type { CoachRecord } from '../../contract/index.ts';
import { collection, type Frozen } from '../core/data/db.ts';

interface CoachDocument extends Omit<CoachRecord, 'last_seen' | 'media'> {
  /** Ids of stored pictures, in the order in which they show. */
  media: string[];
}

/** What somebody offers as a coach of one sport. */
export type Coach = Frozen<CoachDocument>;

export const coaches = collection<CoachDocument>('coaches', {
  numbered: true,
  indexes: ['user_id', 'sport_id', 'status'],
});
