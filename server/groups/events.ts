import type { GroupUserStatus } from '../../contract/index.ts';
import { event } from '../core/events.ts';
import type { User } from '../core/data/users.ts';
import type { Club } from './clubs.ts';

/** Events for whatever depends on a club: its chat, its feed, its schedules. */

/** `before` is null for a new club. */
export const clubSaved = event<[club: Club, before: Club | null]>();

export const clubDeleted = event<[club: Club, by: User]>();

export interface MembershipChange {
  club: Club;
  userId: number;
  /** Null: no membership. */
  before: GroupUserStatus | null;
  now: GroupUserStatus | null;
  /** The user who made the change. */
  by: number | null;
}
export const membershipChanged = event<[change: MembershipChange]>();
