import type { DUPRMatchType, MatchSubmissionRecord } from 'contract';
import type { APIResponse } from '~/common/http';
import i18n from '~/common/i18n';
import { asyncTime } from '~/common/timings';
import { BaseService, type WithModels, type WriteOptions } from '../base';
import { DUPRAPI } from './DUPRAPI';
import { DUPRMatchEligibility } from './DUPRMatchEligibility';
import { DUPRRating } from './DUPRRating';

/**
 * The external rating service, accessed through our back end. A player's link status is cached in their
 * pickleball profile, which is reloaded after every change.
 */
export class DUPRServices extends BaseService {
  readonly api = new DUPRAPI();

  @asyncTime()
  getRatingsByUserIds(userIds: readonly number[]): Promise<WithModels<DUPRRating>> {
    return this.withModels(DUPRRating, this.api.getRatingsByUserIds(userIds));
  }

  @asyncTime()
  async onLogin(token: string, options?: WriteOptions): Promise<APIResponse> {
    return this.followPlayer(
      this.states.user.userId!,
      this.showFailure(await this.api.login(token), options),
    );
  }

  /** Refreshes the ratings, or links the account with `duprId`. */
  @asyncTime()
  async syncRatings(
    userId = this.states.user.userId!,
    duprId?: string,
    options?: WriteOptions,
  ): Promise<APIResponse> {
    return this.followPlayer(userId, this.showFailure(await this.api.sync(userId, duprId), options));
  }

  @asyncTime()
  async disconnect(userId = this.states.user.userId!, options?: WriteOptions): Promise<APIResponse> {
    return this.followPlayer(userId, this.showFailure(await this.api.delete(userId), options));
  }

  /** Checks whether the results of these matches can be submitted. */
  @asyncTime()
  getEligibility(matchIds: readonly string[]): Promise<WithModels<DUPRMatchEligibility>> {
    return this.withModels(DUPRMatchEligibility, this.api.getEligibility(matchIds));
  }

  /** Submits whole matches, or each set separately with `splitSets`. */
  @asyncTime()
  async submit(
    matchIds: readonly string[],
    scoringType: DUPRMatchType,
    splitSets: boolean,
    options?: WriteOptions,
  ): Promise<APIResponse<MatchSubmissionRecord[]>> {
    const { ui } = this.services.app;
    ui.toggleLoader(true, i18n.s('dupr:submitting'));
    const response = this.showFailure(await this.api.submit(matchIds, scoringType, splitSets), options);
    ui.toggleLoader(false);
    return response;
  }

  private async followPlayer(userId: number, response: APIResponse): Promise<APIResponse> {
    if (response.isSuccess) await this.services.players.reloadChanged(userId);
    return response;
  }
}
