import type { ReviewType, UserReviewTags } from '../../contract/index.ts';
import { collection, type Frozen } from '../core/data/db.ts';

interface ReviewDocument {
  id: string;
  source_user_id: number;
  target_user_id: number;
  review_type: ReviewType;
  tags: UserReviewTags[];
  body: string;
  created_at: number;
  /** Archived by the reviewed player. */
  is_archived: boolean;
}

/** One player's review of another. At most one per author and recipient. */
export type Review = Frozen<ReviewDocument>;

export const reviews = collection<ReviewDocument>('reviews', {
  indexes: [
    ['target_user_id', 'created_at'],
    ['source_user_id', 'created_at'],
  ],
});

export const idOf = (source: number, target: number) => `${source}-${target}`;

export const reviewOf = (source: number, target: number) => reviews.get(idOf(source, target));
