/*
 * Holds the checks and small calculations for account data. The `checked` functions return a
 * usable value or throw, so callers can pass the result straight on.
 */
import {
  LONGEST_PASSWORD,
  SHORTEST_PASSWORD,
  UserNotificationKey,
  UserStatus,
} from '../../contract/index.ts';
import { isPlaceholder } from '../core/data/users.ts';
import { invalid } from '../core/http/errors.ts';

export function checkedEmail(text: string | null | undefined): string {
  // Trimming and lowercasing come before the test, and the caller gets that form back. Null
  // becomes an empty text, which the pattern refuses.
  const email = (text ?? '').trim().toLowerCase();
  if (email.length > 254 || !/^[^\s@,]+@[^\s@,]+\.[^\s@,]+$/.test(email) || isPlaceholder(email))
    throw invalid();
  return email;
}

export function checkedPassword(text: string | null | undefined): string {
  if (!text || text.length < SHORTEST_PASSWORD || text.length > LONGEST_PASSWORD) throw invalid();
  return text;
}

export function checkedLocale(tag: string | null): string {
  // Accepts "vi", "en-US" and "en_US" but not "english". The tag is returned with its case
  // unchanged.
  if (!tag || !/^[a-z]{2,3}([-_][a-z0-9]{1,8})*$/i.test(tag)) throw invalid();
  return tag;
}

/** Staff endpoints send a single value to toggle. */
export const toggled = <T>(list: readonly T[], value: T): T[] =>
  list.includes(value) ? list.filter((held) => held !== value) : [...list, value];

/** The active community must be one of the user's. If they leave it, another becomes active. */
export function activeAmong(
  communities: readonly number[],
  wanted: number | null | undefined,
  before: number | null,
) {
  // Undefined means no wish, so the earlier choice stands. With communities [4, 9] and 9 active,
  // undefined gives 9. Null, or a community not in the list, gives 4.
  const choice = wanted === undefined ? before : wanted;
  if (choice != null && communities.includes(choice)) return choice;
  return communities[0] ?? null;
}

export const isGone = (status: UserStatus) => status === UserStatus.Deleting || status === UserStatus.Deleted;
export const ALL_NOTIFICATIONS = Object.values(UserNotificationKey);
