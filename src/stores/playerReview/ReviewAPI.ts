/*
 * Turns review operations into requests to the /reviews endpoints and hands the raw response back.
 * PlayerReviewServices calls these methods and wraps the records in models, so the snake_case
 * names here are those of the wire. Failures are left to the caller.
 */
import type {
  DenormalizedReviewScope,
  ReviewRecord,
  ReviewStatsRecord,
  ReviewType,
  UserReviewTags,
} from 'contract';
import { path } from '~/common/http';
import { BaseAPI } from '../base';

export interface ReviewsQuery {
  sourceUserId?: number | null;
  targetUserId?: number | null;
  reviewType?: ReviewType;
  isArchived?: boolean;
  skip?: number;
  limit?: number;
  scopes?: readonly DenormalizedReviewScope[];
}

export class ReviewAPI extends BaseAPI {
  getReviews(query: ReviewsQuery) {
    // An unset isArchived stays undefined, while true becomes 1 and false becomes 0. Without the
    // check, Number(undefined) would give NaN.
    return this.gateway.sendWithToken<ReviewRecord[]>('GET', '/reviews', {
      review_type: query.reviewType,
      is_archived: query.isArchived === undefined ? undefined : Number(query.isArchived),
      limit: query.limit ?? 20,
      skip: query.skip ?? 0,
      source_user_id: query.sourceUserId,
      target_user_id: query.targetUserId,
      scopes: query.scopes?.join(),
    });
  }
  createReview(targetUserId: number, review_type: ReviewType, tags: readonly UserReviewTags[], body: string) {
    return this.gateway.sendWithToken<ReviewRecord>('POST', path`/reviews/${targetUserId}`, {
      review_type,
      tags,
      body,
    });
  }
  toggleArchive(source_user_id: number, target_user_id: number, is_archived: boolean) {
    // Both ids go into the body because the reviewed player acts here, so the author has to be
    // named, unlike in createReview and deleteReview, which take only the target.
    const review = { source_user_id, target_user_id, is_archived };
    return this.gateway.sendWithToken('PUT', '/reviews/archive', review);
  }
  deleteReview(targetUserId: number) {
    return this.gateway.sendWithToken('DELETE', path`/reviews/${targetUserId}`);
  }
  getStats(targetUserId: number) {
    return this.gateway.sendWithToken<ReviewStatsRecord>('GET', path`/reviews/${targetUserId}/stats`);
  }
  checkReviewEligibility(source_user_id: number | null, target_user_id: number) {
    return this.gateway.sendWithToken<{ is_eligible: boolean }>('GET', '/reviews/eligibility', {
      source_user_id,
      target_user_id,
    });
  }
}
