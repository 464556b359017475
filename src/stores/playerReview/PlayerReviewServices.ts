import type { ReviewType, UserReviewTags } from 'contract';
import { type APIResponse, nothingToSend } from '~/common/http';
import { attachModel, BaseService, type WithModel, type WithModels, type WriteOptions } from '../base';
import { PlayerReviewStats } from './PlayerReviewStats';
import { Review } from './Review';
import { ReviewAPI, type ReviewsQuery } from './ReviewAPI';

/** Players' reviews of each other. */
export class PlayerReviewServices extends BaseService {
  readonly api = new ReviewAPI();

  /** Excludes archived reviews, unless the query sets `isArchived`. */
  getReviews(query: ReviewsQuery): Promise<WithModels<Review>> {
    return this.withModels(Review, this.api.getReviews({ isArchived: false, ...query }));
  }

  /** Those that the signed-in user wrote, archived or not. */
  getMyReviews(): Promise<WithModels<Review>> {
    return this.withModels(Review, this.api.getReviews({ sourceUserId: this.states.user.userId }));
  }

  /** There is one review per author and target, so a new one replaces the old. */
  async createReview(
    targetUserId: number,
    reviewType: ReviewType,
    tags: readonly UserReviewTags[],
    body: string,
    options?: WriteOptions,
  ): Promise<WithModel<Review>> {
    return this.showFailure(
      await this.withModel(Review, this.api.createReview(targetUserId, reviewType, tags, body)),
      options,
    );
  }

  /** Archives or unarchives a review, on behalf of the reviewed player. */
  async toggleArchive(sourceUserId: number, targetUserId: number, isArchived: boolean): Promise<APIResponse> {
    return this.showFailure(await this.api.toggleArchive(sourceUserId, targetUserId, isArchived));
  }

  async deleteReview(targetUserId: number): Promise<APIResponse> {
    return this.showFailure(await this.api.deleteReview(targetUserId));
  }

  getReviewStats(targetUserId: number): Promise<WithModel<PlayerReviewStats>> {
    return this.withModel(PlayerReviewStats, this.api.getStats(targetUserId));
  }

  /** Whether the signed-in user may review the target user. */
  async checkReviewEligibility(targetUserId: number): Promise<WithModel<boolean>> {
    const { userId } = this.states.user;
    if (targetUserId === userId) return Object.assign(nothingToSend(), { model: false });
    const response = await this.api.checkReviewEligibility(userId, targetUserId);
    return attachModel(response, ({ is_eligible }) => is_eligible);
  }
}
