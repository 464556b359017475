/*
 * Loads the signed-in user's record and spreads it to the parts of the app that depend on it: the
 * filters, the cached player, the followed communities, crash reports, and then the flags and ads.
 * It also runs the periodic presence pings, a chain in which each timer starts the next for as
 * long as its conditions hold. Methods that need a signed-in user answer `notFound` or skip the
 * request when there is no user id.
 */
import {
  FULL_SCOPE,
  type UserActivityListRecord,
  type UserActivityScopes,
  type UserActivityTypes,
} from 'contract';
import { runInAction } from 'mobx';
import { Crashes } from '~/common/crashes';
import { Notifications } from '~/common/device';
import { type APIResponse, notFound } from '~/common/http';
import { getCurrentTimestamp } from '~/common/time';
import type { WriteOptions } from '../base';
import type { StoresServices } from '../StoresServices';
import type { StoresStates } from '../StoresStates';
import { SportsAndCommunitiesServices } from './SportsAndCommunitiesServices';
import { UserBadgesServices } from './UserBadgesServices';
import { UserRelationsServices } from './UserRelationsServices';

/**
 * Milliseconds within which a second clearing of the badge counts as a repeat.
 */
const BADGE_REPEAT = 1000;
/**
 * Milliseconds between two pings.
 */
const SEEN_EVERY = 30_000;

interface UserActivitiesQuery {
  /** The signed-in user when absent. */
  userId?: number;
  sportId?: number;
  minStartDateTime?: number;
  minEndDateTime?: number;
  maxEndDateTime?: number;
  types?: readonly UserActivityTypes[];
  scopes?: readonly UserActivityScopes[];
  /** Names of fields on the wire. */
  fields?: readonly string[];
  meetParticipantStatus?: readonly number[];
  competitionParticipantStatus?: readonly number[];
  skip?: number;
  limit?: number;
}

/** Loads the signed-in user and reports their presence. Inherits the operations that change the user. */
export class UserServices extends SportsAndCommunitiesServices {
  /**
   * Starting at 0 keeps the first call from looking like a repeat.
   */
  private badgeClearedAt = 0;
  readonly relations: UserRelationsServices;
  readonly badges: UserBadgesServices;
  /**
   * The one pending ping, kept so that `initSeenPings` can cancel it.
   */
  seenTimer?: ReturnType<typeof setTimeout>;

  constructor(services: StoresServices, states: StoresStates) {
    super(services, states);
    this.relations = new UserRelationsServices(services, states);
    this.badges = new UserBadgesServices(services, states);
  }

  async loadUser(): Promise<APIResponse> {
    const { user, filters } = this.states;
    if (user.userId === null) return notFound();
    const response = await this.api.getUser(user.userId);
    if (!response.isSuccess) return response;
    runInAction(() => {
      // Merged first, because the choice of the active community below reads the new fields.
      user.merge(response.body);
      // The server's choice wins, then the filter's current one, then the first community. With
      // neither choice set and communities [5, 8], 5 becomes active.
      filters.activeCommunityId =
        user.activeCommunityId ?? filters.activeCommunityId ?? user.communityIds[0] ?? null;
    });
    void user.offlineSave();
    void filters.offlineSave();
    void this.services.players.getPlayersByUserId(response.body.id, FULL_SCOPE);
    this.services.app.followCommunities();
    Crashes.setUser({ id: String(user.userId), email: user.email, username: user.name });
    // The ads need the flags, so they start afterwards, but the caller doesn't wait for either.
    void this.loadFeatureFlags().then(() => this.services.ads.thirdParty.init());
    return response;
  }

  async loadFeatureFlags(): Promise<void> {
    const response = await this.api.getUserFeatureFlags();
    // A failed request keeps the flags already held, while a successful one without a body clears
    // them.
    if (response.isSuccess) runInAction(() => (this.states.user.featureFlags = response.body || []));
  }

  async updateUserDevice(deviceId: string, deviceType: string, token?: string): Promise<APIResponse> {
    const { userId } = this.states.user;
    if (userId === null) return notFound();
    const { readableVersion } = this.states.app.device;
    return this.api.registerDevice(userId, deviceId, deviceType, token, readableVersion);
  }

  /** Does not change any local state. */
  async deleteAccount(userId = this.userId, options?: WriteOptions): Promise<APIResponse> {
    return this.showFailure(await this.api.deleteAccount(userId), options);
  }

  async getUserActivities({
    userId = this.userId,
    ...query
  }: UserActivitiesQuery): Promise<APIResponse<UserActivityListRecord>> {
    // Translates the query to the names on the wire. Lists other than `types` are joined, so the
    // statuses [1, 3] are sent as "1,3", and absent ones stay undefined.
    return this.api.getUserActivities(userId, {
      sport_id: query.sportId,
      min_start_datetime: query.minStartDateTime,
      min_end_datetime: query.minEndDateTime,
      max_end_datetime: query.maxEndDateTime,
      types: query.types,
      scopes: query.scopes?.join(),
      fields: query.fields?.join(),
      meet_participant_status: query.meetParticipantStatus?.join(),
      competition_participant_status: query.competitionParticipantStatus?.join(),
      skip: query.skip,
      limit: query.limit,
    });
  }

  /** Reports the user's presence, and advances the observable clock that moves meets into the past. */
  ping(): void {
    const now = getCurrentTimestamp();
    runInAction(() => {
      this.states.app.currentTimestamp = now;
      this.states.user.lastSeen = now;
    });
    // Not awaited: the local clock has already moved on, whether or not the server gets the ping.
    void this.api.ping();
    this.services.app.analytics.logEvent('ping', {});
  }

  /** Pings periodically while the user is signed in and the app is in the foreground. */
  initSeenPings(delay = SEEN_EVERY): void {
    // Cancels the pending ping, so calling this again restarts the chain and never runs two side
    // by side.
    clearTimeout(this.seenTimer);
    // The conditions are checked when the timer fires, not when it is set. If one fails, the chain
    // ends, and `initSeenPings` must be called again to resume it.
    this.seenTimer = setTimeout(() => {
      const { app, auth } = this.states;
      // After a start from the offline copy, maintenance may be detected only once the pings are running.
      if (!auth.isLoggedIn || app.appState !== 'active' || app.inMaintenance) return;
      this.ping();
      // Uses the default interval, so `delay` applies to the first ping only.
      this.initSeenPings();
    }, delay);
  }

  /**
   * After a clear at 10,000 ms, a call at 10,400 sends nothing and one at 11,000 sends again. The
   * absolute difference keeps a clock that was set far back from suppressing requests until it
   * catches up. The device's badge number is set in every case.
   */
  clearBadge(): void {
    const { userId } = this.states.user;
    // Both startup and the first page call this.
    const isRepeat = Math.abs(Date.now() - this.badgeClearedAt) < BADGE_REPEAT;
    if (userId !== null && !isRepeat) {
      this.badgeClearedAt = Date.now();
      void this.api.clearBadge(userId);
    }
    // On Android, 0 would also remove the delivered notifications.
    Notifications.setBadgeNumber(-1);
  }
}
