import type {
  AwardRecipientType,
  AwardType,
  Id,
  StatLineEntry,
  TrophyRecord,
  Uuid,
} from '../../contract/index.ts';
import { event, hook } from '../core/events.ts';
import type { User } from '../core/data/users.ts';

export interface Recipient {
  recipient_type: AwardRecipientType;
  recipient_id: Id | Uuid;
}

/** The holders of an award, as it shows on their profiles. */
export interface Holders extends Pick<TrophyRecord, 'recipient_name' | 'recipient_image_url'> {
  user_ids: readonly Id[];
  stat_line?: StatLineEntry[];
}

/** The competition data that awards need. */
export interface AwardingCompetition {
  name: string;
  sport_id: Id;
  community_id: Id;
  isAdmin(viewer: User): boolean;
  maySee(viewer: User): boolean;
  /** The winner of this place, once the competition has ended. */
  winnerOf(place: AwardType): Recipient | null;
  /** Null for a deleted team or participant. */
  holders(recipient: Recipient): Holders | null;
}

export const awardingCompetition = hook<[id: Uuid], AwardingCompetition | null>(() => null);

/** Emitted when a competition's awards change. */
export const awardsChanged = event<[competitionId: Uuid]>();
