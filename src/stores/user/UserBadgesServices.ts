/*
 * Fetches the signed-in user's badge counts and stores them, leaving the local counts untouched
 * when the request fails.
 */
import { BADGE_TIMESTAMPS, type UserBadgesRecord } from 'contract';
import { type APIResponse, path } from '~/common/http';
import { asyncTime } from '~/common/timings';
import { BaseAPI, BaseService } from '../base';
import type { UserBadges } from './UserBadges';

class UserBadgesAPI extends BaseAPI {
  getBadges(userId: number, minTimestamps: UserBadges['minTimestamps']) {
    // The position tells the kind, so a kind without a time sends 0; leaving it out would shift
    // the ones after it.
    const min_timestamps = BADGE_TIMESTAMPS.map((kind) => minTimestamps[kind] || 0).join();
    return this.gateway.sendWithToken<UserBadgesRecord>('GET', path`/users/${userId}/badges`, {
      min_timestamps,
    });
  }
}

export class UserBadgesServices extends BaseService {
  readonly api = new UserBadgesAPI();

  @asyncTime()
  async syncBadges(): Promise<APIResponse> {
    const { userId, badges } = this.states.user;
    // A copy, because `clear` writes into `minTimestamps` in place and the comparison below would
    // otherwise find no difference.
    const asked = { ...badges.minTimestamps };
    const response = await this.api.getBadges(userId!, asked);
    if (!response.isSuccess) return response;
    // Ignore the counts of badges that the user cleared while the request was in flight.
    const counts: Partial<UserBadgesRecord> = { ...response.body };
    for (const kind of BADGE_TIMESTAMPS) if (badges.minTimestamps[kind] !== asked[kind]) delete counts[kind];
    badges.parseJson(counts);
    void badges.offlineSave();
    return response;
  }
}
