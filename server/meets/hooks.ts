import type { PaymentTransactionRecord, StatLineEntry, Uuid } from '../../contract/index.ts';
import { event, hook } from '../core/events.ts';
import type { User } from '../core/data/users.ts';
import type { Meet } from './stored.ts';

/** What a meet shows of other domains, which answer these. */

interface KudosMark {
  has_given_kudos: boolean;
  /** The meet is over, and there is somebody to give kudos to. */
  show_give_kudos: boolean;
}
export const kudosOf = hook<[meet: Meet, viewer: User], KudosMark>(() => ({
  has_given_kudos: false,
  show_give_kudos: false,
}));

/** What the viewer did there, by stat. */
export const statLineOf = hook<[meet: Meet, viewer: User], StatLineEntry[] | null>(() => null);

/** The viewer's own; of hosts and the collector everybody's. */
export const transactionsOf = hook<[meet: Meet, viewer: User], PaymentTransactionRecord[]>(() => []);

/** Pictures that were sent in the meet's chat. */
export const chatPicturesOf = hook<[meetId: number], string[]>(() => []);

/** Competitions' matches and sets go by the same calls, so that no id may mean two of them. */
export const isOfCompetition = hook<[matchOrSet: Uuid], boolean>(() => false);

/** Heard by whatever follows a meet, within the same transaction: its chat, statistics, payments. */

/** `before` is null for a new meet. */
export const meetSaved = event<[meet: Meet, before: Meet | null]>();

export const meetDeleted = event<[meet: Meet]>();

/** What the meet's chat says by itself. */
export type MeetEvent =
  | 'meet.created'
  | 'meet.updated_time'
  | 'meet.updated_location'
  | 'meet.updated_fee'
  | 'meet.cancelled'
  | 'meet.ended';
/** `by` is null for what happens by itself. */
export const meetEvent = event<[meet: Meet, event: MeetEvent, by: User | null]>();

/** A match was stored, changed or deleted. Whoever hears it looks at the match as it then is. */
export const matchChanged = event<[matchId: string, meetId: number]>();
