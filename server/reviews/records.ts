import {
  DenormalizedReviewScope,
  ReviewType,
  type ReviewRecord,
  type ReviewStatsRecord,
} from '../../contract/index.ts';
import type { User } from '../core/data/users.ts';
import { reviewOf, type Review } from './stored.ts';
import { visibleTo } from './visibility.ts';

const { Content, Reciprocal } = DenormalizedReviewScope;

function record(review: Review, scopes: readonly string[]): ReviewRecord {
  const { id: _, body, tags, ...shown } = review;
  return {
    ...shown,
    tags: [...tags],
    ...(scopes.includes(Content) && { content: { body, created_at: review.created_at } }),
  };
}

export function reviewRecord(review: Review, viewer: User, scopes: readonly string[]): ReviewRecord {
  if (!scopes.includes(Reciprocal)) return record(review, scopes);
  const answer = reviewOf(review.target_user_id, review.source_user_id);
  const [reciprocal] = visibleTo(viewer, answer ? [answer] : []);
  return { ...record(review, scopes), reciprocal: reciprocal ? record(reciprocal, scopes) : null };
}

/** Endorsements are counted per tag, and other reviews per type. */
export function statsOf(found: readonly Review[]): ReviewStatsRecord {
  const counts = new Map<string, ReviewStatsRecord['counts'][number]>();
  for (const { review_type, tags } of found)
    for (const tag of review_type === ReviewType.Endorsement ? tags : [null]) {
      const key = `${review_type} ${tag}`;
      counts.set(key, { review_type, tag, count: (counts.get(key)?.count ?? 0) + 1 });
    }
  const endorsements = found.filter(({ review_type }) => review_type === ReviewType.Endorsement);
  return { num_endorsers: endorsements.length, counts: [...counts.values()] };
}
