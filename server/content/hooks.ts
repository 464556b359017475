import type { CompetitionPrivacy, Id, Uuid } from '../../contract/index.ts';
import { hook } from '../core/events.ts';
import type { User } from '../core/data/users.ts';

/** What the feed of a competition needs to know of it. */
export interface CompetitionFeed {
  name: string;
  /** A stored picture. */
  image_id: string | null;
  sport_id: Id;
  privacy: CompetitionPrivacy;
  /** Administrators, who may announce things and take posts away. */
  admins: readonly Id[];
  /** Everybody approved, whatever the role. */
  people: readonly Id[];
}

/** Competitions answer these; null for one that is gone, or closed to the viewer. */
export const competitionFeed = hook<[id: Uuid, viewer: User], CompetitionFeed | null>(() => null);

/** Those in which the person has been approved. */
export const competitionsInFeedOf = hook<[userId: Id], readonly Uuid[]>(() => []);
