/*
 * Sends the requests about a user's record and account, and keeps loads of the record consistent
 * with writes to it. Writes that go through `change` are counted and tracked until they are
 * answered. `getUser` waits for the tracked ones and loads again if another write started during
 * its own request. Requests sent straight to the gateway take no part in this, so the route chosen
 * for a new method decides whether `getUser` takes it into account.
 */
import type {
  FeatureFlags,
  ListChange,
  UserActivityListRecord,
  UserPermissions,
  UserRecord,
  UserStatus,
} from 'contract';
import { type APIResponse, noReply, path } from '~/common/http';
import { BaseAPI } from '../base';

export interface ProfileChange {
  name?: string;
  bio?: string;
  gender?: string | null;
  age_group?: string | null;
}

export interface AccountChange {
  email?: string;
  password?: string;
  username?: string;
}

export interface ActivitiesQuery {
  sport_id?: number;
  min_start_datetime?: number;
  min_end_datetime?: number;
  max_end_datetime?: number;
  types?: readonly string[];
  /**
   * Comma-separated, like `fields` and the two participant statuses:
   * `UserServices.getUserActivities` joins them. `types` is handed over as an array.
   */
  scopes?: string;
  fields?: string;
  meet_participant_status?: string;
  competition_participant_status?: string;
  skip?: number;
  limit?: number;
}

/** A 400 is expected: the caller shows what is wrong with the email or username. */
const refusalExpected = { passStatuses: [400] };

export class UserAPI extends BaseAPI {
  /** The writes to the user's record that are in flight. */
  private readonly inFlight = new Set<Promise<APIResponse>>();
  /**
   * Counts the writes started on this instance and never goes down. It reveals a write that both
   * began and ended during a load, which `inFlight` no longer shows by then.
   */
  private changes = 0;

  private async change<Body>(
    ...request: Parameters<typeof this.gateway.sendWithToken>
  ): Promise<APIResponse<Body>> {
    const sent = this.gateway.sendWithToken<Body>(...request);
    // Counted and tracked before the first await, so a `getUser` called right after a write
    // already sees it.
    this.changes += 1;
    this.inFlight.add(sent);
    const response = await sent;
    this.inFlight.delete(sent);
    return response;
  }

  /** Waits for writes in flight, because a concurrent response might not include them. */
  async getUser(userId: number): Promise<APIResponse<UserRecord>> {
    if (this.inFlight.size) {
      const answers = await Promise.all(this.inFlight);
      // The user signed out meanwhile, and this request must not be sent as the next user.
      if (answers.some(({ isOutdated }) => isOutdated)) return noReply({ isOutdated: true });
    }
    // Read after the wait and right before the request. If it is 4 here and a write raises it to 5
    // before the answer arrives, the record may predate that write, so the load starts over and
    // first waits for the write if it is still in flight. A failed load is returned without
    // another try.
    const { changes } = this;
    const response = await this.gateway.sendWithToken<UserRecord>('GET', path`/users/${userId}`);
    return response.isSuccess && changes !== this.changes ? this.getUser(userId) : response;
  }
  /**
   * Takes no user id, as the path stands for the user whose token is sent.
   */
  getUserFeatureFlags() {
    return this.gateway.sendWithToken<FeatureFlags[]>('GET', '/user/feature-flags');
  }
  getUserActivities(userId: number, query: ActivitiesQuery) {
    return this.gateway.sendWithToken<UserActivityListRecord>(
      'GET',
      path`/users/${userId}/activities`,
      query,
    );
  }
  updateUserSports(
    userId: number,
    sport_level_ids: ListChange<number>,
    sport_position_ids: ListChange<number>,
  ) {
    // Both differences travel in one request, so a sport's level and positions change together.
    const lists = { sport_level_ids, sport_position_ids };
    return this.change('PUT', path`/users/${userId}/sports`, lists);
  }
  /** Omitted fields are left unchanged. */
  updateUserCommunities(
    userId: number,
    values: { community_ids?: ListChange<number>; active_community_id?: number | null },
  ) {
    return this.change('PUT', path`/users/${userId}/communities`, values);
  }
  updateUserProfile(userId: number, change: ProfileChange) {
    return this.change('PUT', path`/users/${userId}/profile`, change);
  }
  /** The picture as Base64; null removes it. */
  updateUserAvatar(userId: number, data: string | null) {
    return this.change('PUT', path`/users/${userId}/avatar`, { data });
  }
  updateUserLocale(userId: number, locale: string) {
    return this.change('PUT', path`/users/${userId}/locale`, { locale });
  }
  updateUserAccount(userId: number, { email, password, username }: AccountChange) {
    // An empty string counts as not given. An unfilled form field therefore changes nothing, and
    // none of the three values can be cleared this way.
    const change = {
      email: email || undefined,
      password: password || undefined,
      username: username || undefined,
    };
    return this.change('PUT', path`/users/${userId}`, change, refusalExpected);
  }
  acceptTerms(userId: number) {
    return this.change('PUT', path`/users/${userId}/terms`);
  }
  registerDevice(
    userId: number,
    device_id: string,
    device_type: string,
    notification_token: string | undefined,
    app_ver: string,
  ) {
    const device = { device_id, device_type, notification_token, app_ver };
    // Bypasses `change`, so registering a device neither delays a `getUser` nor makes it load
    // again.
    return this.gateway.sendWithToken('PUT', path`/users/${userId}/devices`, device);
  }
  /**
   * Goes through `change`, as does the removal, because the enabled notification types belong to
   * the user's fields.
   */
  addUserNotification(userId: number, key: string) {
    return this.change('POST', path`/users/${userId}/notifications/${key}`);
  }
  removeUserNotification(userId: number, key: string) {
    return this.change('DELETE', path`/users/${userId}/notifications/${key}`);
  }
  clearBadge(userId: number) {
    return this.gateway.sendWithToken('DELETE', path`/users/${userId}/badge`);
  }
  updateUserFeatureFlags(userId: number, featureFlag: FeatureFlags) {
    return this.gateway.sendWithToken('PUT', path`/users/${userId}/feature-flags`, { featureFlag });
  }
  updateUserPermissions(userId: number, permission: UserPermissions) {
    return this.gateway.sendWithToken('PUT', path`/users/${userId}/permissions`, { permission });
  }
  updateUserStatus(userId: number, status: UserStatus) {
    return this.gateway.sendWithToken('PUT', path`/users/${userId}/status`, { status });
  }
  deleteAccount(userId: number) {
    return this.gateway.sendWithToken('DELETE', path`/users/${userId}`);
  }
  ping() {
    return this.gateway.sendWithToken('POST', '/pings');
  }
}
