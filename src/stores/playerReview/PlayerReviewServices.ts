import type { ReviewType, UserReviewTags } from 'contract';
import type { APIResponse } from '~/common/http';
import { BaseService, type WithModel, type WithModels } from '../base';
import { PlayerReviewStats } from './PlayerReviewStats';
import { Review } from './Review';
import { ReviewAPI, type ReviewsQuery } from './ReviewAPI';

/** What players say about each other. The caller tells the person of a refusal. */
export class PlayerReviewServices extends BaseService {
  readonly api = new ReviewAPI();

  /** Those that have not been archived, unless the query says otherwise. Without `models` they could not be read. */
  getReviews(query: ReviewsQuery): Promise<WithModels<Review>> {
    return this.withModels(Review, this.api.getReviews({ isArchived: false, ...query }));
  }

  /** Those that the signed-in user wrote, archived or not. */
  getMyReviews(): Promise<WithModels<Review>> {
    return this.withModels(Review, this.api.getReviews({ sourceUserId: this.states.user.userId }));
  }

  /** There is one review for each pair of players: a new one takes the place of the old. */
  createReview(
    targetUserId: number,
    reviewType: ReviewType,
    tags: readonly UserReviewTags[],
    body: string,
  ): Promise<WithModel<Review>> {
    return this.withModel(Review, this.api.createReview(targetUserId, reviewType, tags, body));
  }

  /** The reviewed player has taken note of the review, or has not yet. */
  toggleArchive(sourceUserId: number, targetUserId: number, isArchived: boolean): Promise<APIResponse> {
    return this.api.toggleArchive(sourceUserId, targetUserId, isArchived);
  }

  deleteReview(targetUserId: number): Promise<APIResponse> {
    return this.api.deleteReview(targetUserId);
  }

  getReviewStats(targetUserId: number): Promise<WithModel<PlayerReviewStats>> {
    return this.withModel(PlayerReviewStats, this.api.getStats(targetUserId));
  }

  /** Whether the signed-in user may review that one. */
  async checkReviewEligibility(targetUserId: number): Promise<boolean> {
    const { userId } = this.states.user;
    if (targetUserId === userId) return false;
    const { isSuccess, body } = await this.api.checkReviewEligibility(userId, targetUserId);
    return isSuccess && body?.is_eligible === true;
  }
}
