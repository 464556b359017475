import { PUBLIC_WARNING_THRESHOLD, ReviewType } from '../../contract/index.ts';
import { users, type User } from '../core/data/users.ts';
import { blockedFor } from '../core/auth/permissions.ts';
import { isGone } from '../users/index.ts';
import { reviews, type Review } from './stored.ts';

const warningsAbout = (target_user_id: number) =>
  reviews.where({ target_user_id }).filter(({ review_type }) => review_type === ReviewType.Warning).length;

/**
 * The reviews that this viewer may read. Feedback is private to its author and recipient. Warnings become
 * public once there are too many to be a personal dispute.
 */
export function visibleTo(viewer: User, found: readonly Review[]): Review[] {
  const hidden = blockedFor(viewer.id);
  const areWarningsOut = new Map<number, boolean>();
  const isOut = (target: number) => {
    const known = areWarningsOut.get(target) ?? warningsAbout(target) > PUBLIC_WARNING_THRESHOLD;
    areWarningsOut.set(target, known);
    return known;
  };
  return found.filter(({ review_type, source_user_id: source, target_user_id: target }) => {
    if (hidden.has(source) || hidden.has(target)) return false;
    if (source === viewer.id || target === viewer.id) return true;
    if (review_type === ReviewType.Feedback || isGone(users.get(target)!.status)) return false;
    return review_type !== ReviewType.Warning || isOut(target);
  });
}
