import type { ReviewType, UserReviewTags } from 'contract';
import type { APIResponse } from '~/common/http';
import { BaseService, type Wire } from '../base';
import { PlayerReviewStats } from './PlayerReviewStats';
import { Review } from './Review';
import { ReviewAPI, type ReviewsQuery } from './ReviewAPI';

type Reviews = APIResponse & { models?: Review[] };

/** What players say about each other. The caller tells the person of a refusal. */
export class PlayerReviewServices extends BaseService {
  readonly api = new ReviewAPI();

  /** Those that have not been archived, unless the query says otherwise. Without `models` they could not be read. */
  async getReviews(query: ReviewsQuery): Promise<Reviews> {
    return this.withModels(await this.api.getReviews({ isArchived: false, ...query }));
  }

  /** Those that the signed-in user wrote, archived or not. */
  async getMyReviews(): Promise<Reviews> {
    return this.withModels(await this.api.getReviews({ sourceUserId: this.states.user.userId }));
  }

  /** There is one review for each pair of players: a new one takes the place of the old. */
  async createReview(
    targetUserId: number,
    reviewType: ReviewType,
    tags: readonly UserReviewTags[],
    body: string,
  ): Promise<APIResponse & { model?: Review }> {
    const response = await this.api.createReview(targetUserId, reviewType, tags, body);
    if (!response.isSuccess) return response;
    return Object.assign(response, { model: new Review(this.states, response.body) });
  }

  /** The reviewed player has taken note of the review, or has not yet. */
  toggleArchive(sourceUserId: number, targetUserId: number, isArchived: boolean): Promise<APIResponse> {
    return this.api.toggleArchive(sourceUserId, targetUserId, isArchived);
  }

  deleteReview(targetUserId: number): Promise<APIResponse> {
    return this.api.deleteReview(targetUserId);
  }

  async getReviewStats(targetUserId: number): Promise<APIResponse & { model?: PlayerReviewStats }> {
    const response = await this.api.getStats(targetUserId);
    if (!response.isSuccess) return response;
    return Object.assign(response, { model: new PlayerReviewStats(this.states, response.body) });
  }

  /** Whether the signed-in user may review that one. */
  async checkReviewEligibility(targetUserId: number): Promise<boolean> {
    const { userId } = this.states.user;
    if (targetUserId === userId) return false;
    const { isSuccess, body } = await this.api.checkReviewEligibility(userId, targetUserId);
    return isSuccess && body?.is_eligible === true;
  }

  private withModels(response: APIResponse): Reviews {
    if (!response.isSuccess) return response;
    const models = (response.body ?? []).map((review: Wire) => new Review(this.states, review));
    return Object.assign(response, { models });
  }
}
