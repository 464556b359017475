/*
 * Carries out the operations on a single club and applies the replies to the cached models.
 * Changes to a club need it in the cache and otherwise end in a not-found response without a
 * request. The avatar, payment info and tag order are given to optimistic together with the
 * request, whereas saveGroup sends a club that the caller has already edited. The draft lives in
 * the same cache under a reserved id and turns into the real club once it is created. Reads attach
 * their models to the response, so callers get status and data in one object.
 */
import {
  type AccessLinkRecord,
  type ClubActivityRecord,
  type ClubRankingEntry,
  type ClubRecord,
  DenormalizedGroupScope as Scope,
  FULL_DENORMALIZED_GROUP_SCOPE,
  type GET_ACTIVITIES_BY_GROUP_TYPES,
  type GroupStatisticsDimensions,
  type GroupStatisticsTimeframe,
  GroupVisibility,
  type MeetType,
} from 'contract';
import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { asyncTime } from '~/common/timings';
import {
  attachModel,
  attachModels,
  BaseService,
  type WithModel,
  type WithModels,
  type WriteOptions,
} from '../base';
import { Group } from './Group';
import { GroupAPI } from './GroupAPI';
import type { GroupScopes } from './GroupsAPI';
import { NEW_CLUB } from './GroupsState';
import { GroupStatistics } from './GroupStatistics';
import type { GroupTag } from './GroupTag';

/** Operations on a single club. */
export class GroupServices extends BaseService {
  readonly api = new GroupAPI();
  /** By club: the number of the last request for its summary. */
  private readonly summaryRequests = new Map<number, number>();

  /**
   * Shorthand for the cache of clubs, which the draft shares.
   */
  private get state() {
    return this.states.groups;
  }

  /** Loads a club into the cache. With a 403, `model` has the club's public fields and is not cached. */
  @asyncTime()
  async loadGroupById(
    id: number,
    scopes: GroupScopes = FULL_DENORMALIZED_GROUP_SCOPE,
    accessToken?: string,
  ): Promise<WithModel<Group>> {
    const response = await this.api.loadGroup(id, scopes, accessToken);
    const { status, body } = response;
    if (status === 404) this.state.remove(id);
    // Only a 403 whose body has a club id yields a preview. One without it falls through to the
    // general failure return below, and the cached club is left as it is.
    if (status === 403 && body?.id) {
      this.loseAccess(id);
      return Object.assign(response, { model: new Group(this.states, body) });
    }
    if (!response.isSuccess) return response;
    const cached = this.state.getByGroupId(id);
    // A club that refused access earlier is readable again, so the mark set by loseAccess is
    // cleared.
    if (cached?.isRefused) runInAction(() => (cached.isRefused = false));
    // A 304 carries no body to take over, so the cached club is the result, or undefined if there
    // is none.
    if (status === 304) return Object.assign(response, { model: cached });
    const [club] = this.services.groups.take([body], scopes, true);
    // Channels are loaded only if the request asked for membership data and the user belongs to
    // the club. The load is not awaited, so the club is returned before its channels are there.
    const asksForMembers = scopes.includes(Scope.Users) || scopes.includes(Scope.User);
    if (asksForMembers && club?.isUserInGroup) void this.services.channels.loadChannelByGroupIds([id]);
    return Object.assign(response, { model: club });
  }

  /** Open pages observe the cached club, so they update even when a live update triggered the request. */
  private loseAccess(id: number): void {
    const club = this.state.getByGroupId(id);
    if (!club) return;
    // The club is changed in place, not removed, so pages keep their instance. One action groups
    // the steps, so no observer sees a refused club that still counts as public.
    runInAction(() => {
      club.isRefused = true;
      club.visibility = GroupVisibility.Private;
      club.forget();
      this.services.groups.loseMembership(id);
    });
  }

  /** Creates the draft club, or saves a cached club's settings. On failure, a cached club is reloaded. */
  @asyncTime()
  async saveGroup(id: number, options?: WriteOptions): Promise<APIResponse<ClubRecord>> {
    const club = this.state.getByGroupId(id);
    if (!club) return this.showNotFound(options);
    // The draft has no record on the server yet, so it must not reach the update request below.
    if (id === NEW_CLUB) return this.create(club, options);
    const response = await this.api.saveGroup(club);
    // An outdated response takes neither branch: its body is not applied, and no reload is
    // started.
    if (response.isSuccess) this.services.groups.take([response.body], [Scope.User], true);
    else if (!response.isOutdated) {
      // The caller changed the club in place, so the old values can only be restored from the server.
      club.forget();
      // Not awaited, so the failure is reported without waiting for the old values to return.
      void this.loadGroupById(id, [Scope.User, Scope.Counts]);
    }
    return this.showFailure(response, options);
  }

  /** The draft becomes the created club, and a new draft replaces it. */
  private async create(draft: Group, options?: WriteOptions): Promise<APIResponse<ClubRecord>> {
    // The first callback creates the club. The second one serves a repeated attempt after the club
    // was already created, and updates that club instead of making another.
    const created = await this.createOnce(
      draft,
      (requestId) => this.api.createGroup(draft, requestId),
      ({ id }) => this.api.saveDraft(id, draft),
    );
    const response = this.showFailure(created, options);
    if (!response.isSuccess) return response;
    const { groupUser } = this.services.groups;
    // Copied before the reply is parsed, because parsing writes to the draft and could replace its
    // users.
    const invited = draft.users.map(({ userId, status }) => ({ userId, status }));
    // Parsing gives the draft its real id, and settleDraft follows in the same action, so
    // observers don't see the state in between.
    runInAction(() => {
      draft.parseJson(response.body);
      this.state.settleDraft();
    });
    // Runs after parsing because these requests need the id of the created club. They are sent in
    // parallel, each invited user keeping the status chosen in the draft.
    await Promise.all(
      invited.map(({ userId, status }) => groupUser.changeGroupUserStatus(draft.id, userId, status)),
    );
    // Comes last, so the new draft appears only after the invitations have gone through.
    this.services.groups.resetNewGroup();
    return response;
  }

  /** Takes the image as Base64, and its local URI, which is shown during the upload. */
  @asyncTime()
  async updateGroupAvatar(id: number, data: string | null, localUri: string | null): Promise<APIResponse> {
    const club = this.state.getByGroupId(id);
    if (!club) return this.showNotFound();
    const send = () => this.api.updateGroupAvatar(id, data);
    // The local URI stands in until the reply arrives; merge then replaces it with the server's
    // address, or with null if the reply has none. Removing the picture works the same way, with
    // null for both arguments.
    const response = await this.optimistic(club, { imageUrl: localUri }, send, {
      merge: ({ body }) => (club.imageUrl = body?.image_url ?? null),
    });
    // Started whatever the outcome and not awaited, so the caller doesn't wait for the cache to be
    // written.
    void this.state.offlineSave();
    return response;
  }

  @asyncTime()
  async updateGroupPaymentInfo(id: number, text: string | null): Promise<APIResponse> {
    const club = this.state.getByGroupId(id);
    if (!club) return this.showNotFound();
    const send = () => this.api.updateGroupPaymentInfo(id, text);
    // There is no merge step here, since the request is typed without a reply body and the text
    // sent is already the final value.
    const response = await this.optimistic(club, { paymentInfo: text }, send);
    void this.state.offlineSave();
    return response;
  }

  /** The link that grants access to the club even if it is private. */
  async getGroupAccessUri(id: number): Promise<WithModel<string, AccessLinkRecord>> {
    // A failure is returned without being shown, unlike when the link is renewed or deleted.
    const response = await this.api.getGroupAccessUri(id);
    return attachModel(response, ({ access_uri }) => access_uri);
  }

  /** Invalidates the previous link. */
  async renewGroupAccessUri(id: number): Promise<WithModel<string, AccessLinkRecord>> {
    const response = this.showFailure(await this.api.renewGroupAccessUri(id));
    return attachModel(response, ({ access_uri }) => access_uri);
  }

  async deleteGroupAccessToken(id: number): Promise<APIResponse<AccessLinkRecord>> {
    // No club in the cache is needed or changed, as the link is not stored on the model here.
    return this.showFailure(await this.api.deleteGroupAccessUri(id));
  }

  @asyncTime()
  async deleteGroup(id: number): Promise<APIResponse> {
    if (!this.state.getByGroupId(id)) return this.showNotFound();
    const response = this.showFailure(await this.api.deleteGroup(id));
    // Unloads only after the server has confirmed, and waits for it, so the club is already
    // unloaded when the caller continues.
    if (response.isSuccess) await this.services.groups.unloadGroup(id);
    return response;
  }

  @asyncTime()
  async updateOrderGroupTags(id: number, tags: GroupTag[]): Promise<APIResponse> {
    const club = this.state.getByGroupId(id);
    if (!club) return this.showNotFound();
    // Writes the position into the tag models themselves, starting at 1: for [C, A, B], C gets 1,
    // A gets 2 and B gets 3.
    const number = (list: readonly GroupTag[]) =>
      runInAction(() => list.forEach((tag, place) => (tag.order = place + 1)));
    // Numbered before the request, so the order values already match the list that is about to be
    // shown.
    number(tags);
    const ids = tags.map(({ groupTagId }) => groupTagId);
    const response = await this.optimistic(club, { tags }, () => this.api.updateOrderGroupTags(id, ids));
    // Numbers whichever list the club holds after the request. The tags are shared instances, so
    // if the earlier list [A, B, C] is back, they would otherwise keep the numbers of the rejected
    // order.
    number(club.tags);
    return response;
  }

  @asyncTime()
  async getGroupStatistics(
    id: number,
    timeframe: GroupStatisticsTimeframe,
  ): Promise<WithModels<GroupStatistics>> {
    // Counts the summary requests of each club, starting at 1. If the user switches timeframe, the
    // first request has 1 and the second 2; should the first answer last, 1 no longer equals 2 and
    // its figures don't overwrite the newer ones on the club. Its caller still gets them as the
    // result.
    const request = (this.summaryRequests.get(id) ?? 0) + 1;
    this.summaryRequests.set(id, request);
    const response = await this.api.getGroupStatistics(id, timeframe);
    return attachModels(response, (records) => {
      const statistics = records.map((record) => new GroupStatistics(this.states, record));
      const club = this.state.getByGroupId(id);
      if (club && request === this.summaryRequests.get(id)) club.statistics = statistics;
      return statistics;
    });
  }

  async getGroupStatisticsByDimensions(
    id: number,
    dimension: GroupStatisticsDimensions,
    timeframe: GroupStatisticsTimeframe,
    skip?: number,
    limit?: number,
    referenceId?: number | null,
  ): Promise<WithModels<ClubRankingEntry, ClubRankingEntry[]>> {
    // Rankings are passed on as plain records and not stored on the club, so no request count is
    // needed and each page goes straight to the caller.
    const response = await this.api.getGroupStatisticsByDimension(
      id,
      dimension,
      timeframe,
      skip,
      limit,
      referenceId,
    );
    return attachModels(response, (body) => body);
  }

  /** Despite their names, both bounds apply to the end time. `maxStart` alone selects past activities. */
  async loadGroupActivities(
    id: number,
    minStart?: number,
    maxStart?: number,
    types: readonly GET_ACTIVITIES_BY_GROUP_TYPES[] = [],
    meetTypes?: readonly MeetType[],
    skip?: number,
    limit?: number,
    accessToken?: string,
  ): Promise<WithModels<ClubActivityRecord, ClubActivityRecord[]>> {
    // The keys have to match ClubActivitiesQuery, as the API method reads them by name.
    const wish = { minStart, maxStart, types, meetTypes, skip, limit, accessToken };
    const response = await this.api.getActivitiesByGroupId(id, wish);
    return attachModels(response, (body) => {
      // The reply can mix several kinds of activity. Only the meets are passed on for a refresh,
      // with their ids converted to numbers, while the caller receives the full list in the
      // server's order.
      const meets = body.filter(({ context }) => context === 'meet');
      this.services.meets.refreshUserMeets(meets.map((meet) => Number(meet.id)));
      return body;
    });
  }
}
