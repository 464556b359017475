import type { CompetitionPrivacy, Id, Uuid } from '../../contract/index.ts';
import { hook } from '../core/events.ts';
import type { User } from '../core/data/users.ts';

/** The competition data that its feed needs. */
export interface CompetitionFeed {
  name: string;
  /** A stored picture. */
  image_id: string | null;
  sport_id: Id;
  privacy: CompetitionPrivacy;
  /** Admins, who may post announcements and delete posts. */
  admins: readonly Id[];
  /** All approved participants, in any role. */
  people: readonly Id[];
}

/** Implemented by competitions. Null if the competition is deleted or inaccessible to the viewer. */
export const competitionFeed = hook<[id: Uuid, viewer: User], CompetitionFeed | null>(() => null);

/** The competitions in which the user is an approved participant. */
export const competitionsInFeedOf = hook<[userId: Id], readonly Uuid[]>(() => []);
