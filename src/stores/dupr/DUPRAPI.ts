/*
 * Maps each operation of the rating integration to one request, sent with the user's token. It
 * neither interprets replies nor keeps state; DUPRServices turns the records into models and
 * reloads the player after a change.
 */
import type {
  DUPRMatchType,
  DUPRRatingRecord,
  MatchEligibilityRecord,
  MatchSubmissionRecord,
} from 'contract';
import { path } from '~/common/http';
import { BaseAPI } from '../base';

export class DUPRAPI extends BaseAPI {
  getRatingsByUserIds(userIds: readonly number[]) {
    // The ids share one query value: [3, 4] is sent as "3,4".
    return this.gateway.sendWithToken<DUPRRatingRecord[]>('GET', '/dupr/ratings', {
      user_ids: userIds.join(),
    });
  }

  /** Takes the token issued by the rating service's login page. */
  login(token: string) {
    return this.gateway.sendWithToken('POST', '/dupr/login', { token });
  }

  getEligibility(match_ids: readonly string[]) {
    return this.gateway.sendWithToken<MatchEligibilityRecord[]>('POST', '/dupr/eligibility', { match_ids });
  }

  submit(match_ids: readonly string[], match_type: DUPRMatchType, split_sets: boolean) {
    return this.gateway.sendWithToken<MatchSubmissionRecord[]>('POST', '/dupr/submission', {
      match_ids,
      match_type,
      split_sets,
    });
  }

  sync(userId: number, dupr_id?: string) {
    // Without `dupr_id` this is a plain refresh; with it, the account is linked.
    return this.gateway.sendWithToken('PUT', path`/dupr/${userId}/sync`, { dupr_id });
  }

  delete(userId: number) {
    return this.gateway.sendWithToken('DELETE', path`/dupr/${userId}`);
  }
}
