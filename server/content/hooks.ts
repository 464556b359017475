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
  /** Whether the viewer may post announcements and delete posts. */
  isAdmin: boolean;
  /** Whether the viewer is an approved participant, in any role. */
  isApproved: boolean;
}

/** Implemented by competitions. Null if the competition is deleted or inaccessible to the viewer. */
export const competitionFeed = hook<[id: Uuid, viewer: User], CompetitionFeed | null>(() => null);

/** The approved participants, or only the admins. */
export const competitionReaders = hook<[id: Uuid, isForAdmins: boolean], readonly Id[]>(() => []);

/** The competitions in which the user is an approved participant. */
export const competitionsInFeedOf = hook<[userId: Id], readonly Uuid[]>(() => []);
