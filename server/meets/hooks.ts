import type { PaymentTransactionRecord, StatLineEntry, Uuid } from '../../contract/index.ts';
import { event, hook } from '../core/events.ts';
import type { User } from '../core/data/users.ts';
import type { Meet } from './stored.ts';

/** Hooks for data that other domains add to a meet's response. */

interface KudosMark {
  has_given_kudos: boolean;
  /** The meet is over, and there is somebody to give kudos to. */
  show_give_kudos: boolean;
}
export const kudosOf = hook<[meet: Meet, viewer: User], KudosMark>(() => ({
  has_given_kudos: false,
  show_give_kudos: false,
}));

/** The viewer's stat totals in the meet. */
export const statLineOf = hook<[meet: Meet, viewer: User], StatLineEntry[] | null>(() => null);

/** The viewer's own. Hosts and the payment collector get all of them. */
export const transactionsOf = hook<[meet: Meet, viewer: User], PaymentTransactionRecord[]>(() => []);

export const hasPayments = hook<[meetId: number], boolean>(() => false);

/** Whether there is a receipt or another payment for an entry. */
export const hasPaymentFor = hook<[meetId: number, entryId: number], boolean>(() => false);

/** The pictures of the meet's chat that the viewer may see; without a viewer, all of them. */
export const chatPicturesOf = hook<[meetId: number, viewer?: User], string[]>(() => []);

/** Competition matches and sets share these endpoints, so ids must be unique across both. */
export const isOfCompetition = hook<[matchOrSet: Uuid], boolean>(() => false);

/** Events for dependent domains (chat, statistics, payments). Listeners run in the same transaction. */

/** `before` is null for a new meet. */
export const meetSaved = event<[meet: Meet, before: Meet | null]>();

export const meetDeleted = event<[meet: Meet]>();

/** The system messages of a meet's chat. */
export type MeetEvent =
  | 'meet.created'
  | 'meet.updated_time'
  | 'meet.updated_location'
  | 'meet.updated_fee'
  | 'meet.cancelled'
  | 'meet.ended';
/** `by` is null for automatic events. */
export const meetEvent = event<[meet: Meet, event: MeetEvent, by: User | null]>();

/** A match was created, changed or deleted. Listeners read its current state. */
export const matchChanged = event<[matchId: string, meetId: number]>();
