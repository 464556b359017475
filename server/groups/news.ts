import type { GroupUserStatus } from '../../contract/index.ts';
import { news } from '../core/between.ts';
import type { Club } from './clubs.ts';

/** Heard by whatever follows a club, within the same transaction: its chat, its feed, its schedules. */

/** `before` is null for a new club. */
export const clubSaved = news<[club: Club, before: Club | null]>();

export const clubDeleted = news<[club: Club]>();

export interface MembershipChange {
  club: Club;
  userId: number;
  /** Null: nothing to do with the club. */
  before: GroupUserStatus | null;
  now: GroupUserStatus | null;
  /** Who did it. */
  by: number | null;
}
export const membershipChanged = news<[change: MembershipChange]>();
