import { type DUPRMatchType, FULL_SCOPE } from 'contract';
import type { APIResponse } from '~/common/http';
import i18n from '~/common/i18n';
import { asyncTime } from '~/common/timings';
import { timeout } from '~/common/utilities';
import { BaseService } from '../base';
import { DUPRAPI } from './DUPRAPI';
import { DUPRMatchEligibility } from './DUPRMatchEligibility';
import { DUPRRating } from './DUPRRating';

/** The server needs a moment until it answers with the changed player. */
const PLAYER_FOLLOWS = 500;

/**
 * The outside rating service, reached through our own server. Whether a player has an account there is held in the
 * player's pickleball profile, which follows every change. Pages tell the person what went wrong.
 */
export class DUPRServices extends BaseService {
  readonly api = new DUPRAPI();

  /** Without `models` the ratings could not be read. */
  @asyncTime()
  async getRatingsByUserIds(userIds: readonly number[]): Promise<APIResponse & { models?: DUPRRating[] }> {
    const response = await this.api.getRatingsByUserIds(userIds);
    if (!response.isSuccess) return response;
    const records: object[] = response.body ?? [];
    return Object.assign(response, { models: records.map((record) => new DUPRRating(this.states, record)) });
  }

  @asyncTime()
  async onLogin(token: string): Promise<APIResponse> {
    return this.followPlayer(this.states.user.userId!, await this.api.login(token));
  }

  /** Fetches the ratings anew, or links the account that is named. */
  @asyncTime()
  async syncRatings(userId = this.states.user.userId!, duprId?: string): Promise<APIResponse> {
    return this.followPlayer(userId, await this.api.sync(userId, duprId));
  }

  @asyncTime()
  async disconnect(userId = this.states.user.userId!): Promise<APIResponse> {
    return this.followPlayer(userId, await this.api.delete(userId));
  }

  /** Whether the results can be submitted. Without `models` nothing could be found out. */
  @asyncTime()
  async getEligibility(
    matchIds: readonly string[],
  ): Promise<APIResponse & { models?: DUPRMatchEligibility[] }> {
    const response = await this.api.getEligibility(matchIds);
    if (!response.isSuccess) return response;
    const records: object[] = response.body ?? [];
    const models = records.map((record) => new DUPRMatchEligibility(this.states, record));
    return Object.assign(response, { models });
  }

  /** Whole matches, or set by set. */
  @asyncTime()
  async submit(
    matchIds: readonly string[],
    scoringType: DUPRMatchType,
    splitSets: boolean,
  ): Promise<APIResponse> {
    const { ui } = this.services.app;
    ui.toggleLoader(true, i18n.s('dupr:submitting'));
    const response = await this.api.submit(matchIds, scoringType, splitSets);
    ui.toggleLoader(false);
    return response;
  }

  private async followPlayer(userId: number, response: APIResponse): Promise<APIResponse> {
    await timeout(PLAYER_FOLLOWS);
    if (response.isSuccess) await this.services.players.getPlayersByUserId(userId, FULL_SCOPE);
    return response;
  }
}
