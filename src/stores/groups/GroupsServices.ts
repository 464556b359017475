import {
  ChannelType,
  DenormalizedGroupScope as Scope,
  FULL_DENORMALIZED_GROUP_SCOPE,
  type GroupCreateMeetPermission,
  type GroupGateType,
  GroupType,
  GroupUserStatus,
  GroupVisibility,
  MOST_IDS,
} from 'contract';
import { runInAction } from 'mobx';
import { type APIResponse, cancelled, notFound, nothingToSend } from '~/common/http';
import i18n from '~/common/i18n';
import { Storage } from '~/common/storage';
import { asyncTime, time } from '~/common/timings';
import { systemAlert } from '~/platform/system-alert';
import {
  attachModels,
  BaseService,
  editableCopy,
  forgetUnknown,
  hashesOf,
  IdBatches,
  type Wire,
  type WithModel,
  type WithModels,
  type WriteOptions,
} from '../base';
import { Group } from './Group';
import { GroupMediaServices } from './GroupMediaServices';
import { GroupsAPI, type GroupScopes, type GroupsFilter } from './GroupsAPI';
import { GroupServices } from './GroupServices';
import { NEW_CLUB } from './GroupsState';
import { GroupTagServices } from './GroupTagServices';
import { GroupUserServices } from './GroupUserServices';

const { Admins, Counts, CoverMedia, Integrations, NextActivity, Tags, User } = Scope;

interface JoinOptions {
  /** Shows the club's requirements even if the user meets them. */
  alwaysShowRequirements?: boolean;
  /** Skips the requirements check. */
  force?: boolean;
}

/** Loads clubs, and lets people join them. */
export class GroupsServices extends BaseService {
  readonly api = new GroupsAPI();
  readonly group = new GroupServices(this.services, this.states);
  readonly groupUser = new GroupUserServices(this.services, this.states);
  readonly groupMedia = new GroupMediaServices(this.services, this.states);
  readonly groupTag = new GroupTagServices(this.services, this.states);
  private readonly batches = new IdBatches<number>({
    within: 100,
    size: MOST_IDS,
    load: (ids) => this.loadBatch(ids),
  });

  private get state() {
    return this.states.groups;
  }

  override async init(): Promise<void> {
    this.whenOnline(() => this.batches.retry());
  }

  /** Loads the clubs that the user has a membership in, and drops the memberships that have ended. */
  @asyncTime()
  async loadUserGroups(scopes: GroupScopes = FULL_DENORMALIZED_GROUP_SCOPE): Promise<APIResponse> {
    const { userId } = this.states.user;
    if (userId === null) return notFound();
    const own = this.state.groups.filter(({ id, user }) => user && id !== NEW_CLUB);
    const known = own.filter(({ hash }) => hash).slice(0, MOST_IDS);
    const response = await this.api.loadGroupsByUser(userId, hashesOf(known), scopes);
    const { isSuccess, body } = response;
    if (!isSuccess || !body?.groups) return response;
    this.take(body.groups, scopes);
    // The response covers every club whose hash was sent, plus the user's own. The user is no longer in any
    // other.
    const listed = new Set(body.groups.map(({ id }) => id));
    for (const club of own) if (!known.includes(club) && !listed.has(club.id)) this.loseMembership(club.id);
    return response;
  }

  /** One page of a community's clubs. They are not cached. */
  @asyncTime()
  async loadCommunityGroups(filter: GroupsFilter = {}): Promise<WithModels<Group>> {
    const active = this.states.filters.activeCommunityId;
    const response = await this.api.loadGroupsByFilter({
      communityIds: active === null ? [] : [active],
      scopes: [Counts, Tags, CoverMedia, User, NextActivity, Integrations],
      ...filter,
    });
    return attachModels(response, ({ groups }) => groups.map((record) => new Group(this.states, record)));
  }

  /** Resolves immediately. The clubs are loaded in the next batch. */
  @asyncTime()
  async loadGroupsByIds(ids: readonly (number | string)[]): Promise<void> {
    this.batches.add(ids.map(Number));
  }

  /**
   * Refreshes a club through the list endpoint. Use `group.loadGroupById` to tell a private club from a
   * deleted one.
   */
  @asyncTime()
  async loadGroupById(
    id: number,
    scopes: GroupScopes = FULL_DENORMALIZED_GROUP_SCOPE,
  ): Promise<WithModel<Group>> {
    const response = await this.api.loadGroupsByIds([id], scopes);
    if (!response.isSuccess) return response;
    this.takeAsked([id], response.body?.groups, scopes);
    return Object.assign(response, { model: this.state.getByGroupId(id) });
  }

  @asyncTime()
  async loadGroupByRefCode(refCode: string): Promise<WithModel<Group>> {
    const response = await this.api.getByRefCode(refCode);
    const found = response.isSuccess && response.body ? [response.body] : [];
    return Object.assign(response, { model: this.take(found, [Admins, Counts, User], true)[0] });
  }

  /** Another user's status in these clubs, as far as the signed-in user may see it. */
  async getGroupUserStatus(
    groupIds: readonly number[],
    userId: number,
  ): Promise<WithModels<{ groupId: number; status: GroupUserStatus }>> {
    const response = await this.api.getGroupUserStatus(groupIds, userId);
    return attachModels(response, (found) =>
      found.map(({ group_id, status }) => ({ groupId: group_id, status })),
    );
  }

  /** Merges server records, and unloads the chats of clubs that the user is no longer in. */
  take(records: readonly Wire[] = [], scopes: GroupScopes = [], force = false): Group[] {
    const before = new Set(this.state.joinedGroups);
    const known = forgetUnknown(records, this.state.groups);
    for (const { id, deleted_at } of known) if (deleted_at) void this.unloadGroup(id);
    const present = known.filter(({ deleted_at }) => !deleted_at);
    const asked = scopes.includes(User) ? { user: null } : {};
    const clubs = this.state.merge(
      present.map((record) => ({ ...asked, ...record })),
      force,
    );
    for (const club of clubs) if (before.has(club) && !club.isUserInGroup) void this.unloadChat(club.id);
    return clubs;
  }

  /** Drops the user's membership and the club's chat from the cache. */
  loseMembership(id: number): void {
    const club = this.state.getByGroupId(id);
    if (!club?.user) return;
    runInAction(() => club.dropMember(this.states.user.userId));
    void this.unloadChat(id);
    void this.state.offlineSave();
  }

  /** Call after the user has left. A private club is also removed from the cache. */
  leave({ id, visibility }: Group): void {
    this.loseMembership(id);
    if (visibility === GroupVisibility.Private) this.state.remove(id);
  }

  /** Closes the club's pages and removes it from the cache. */
  @asyncTime()
  async unloadGroup(groupId: number): Promise<void> {
    await this.services.navigation.closePagesOf(`/overlays/clubs/${groupId}`);
    await this.unloadChat(groupId);
    this.state.remove(groupId);
  }

  async unloadChat(groupId: number): Promise<void> {
    const chat = this.states.channels.findChannelByReference(ChannelType.Group, String(groupId));
    if (chat) await this.services.channels.unloadChannelsByIds([chat.id]);
  }

  /** Creates a new draft club in the state, replacing any earlier draft. */
  @time()
  resetNewGroup(type?: GroupType): Group {
    const { communityIds, sportsLevelsIds } = this.states.user;
    const [sport] = Storage.sports.getSportsByLevelIds(sportsLevelsIds);
    const draft = new Group(this.states, {
      id: NEW_CLUB,
      type,
      ...(communityIds.length === 1 && { community_id: communityIds[0] }),
      ...(sportsLevelsIds.length === 1 && { sport_id: sport?.id }),
      ...(type === GroupType.External && { enable_chat: false, enable_auto_approval: false }),
    });
    const others = this.state.groups.filter(({ id }) => id !== NEW_CLUB);
    runInAction(() => (this.state.groups = [...others, draft]));
    return draft;
  }

  updateSport(groupId: number, sportId: number, sportLevelId: number | null): Promise<APIResponse> {
    return this.updateSettings(groupId, { sportId, sportLevelId });
  }

  updateCommunityId(groupId: number, communityId: number): Promise<APIResponse> {
    return this.updateSettings(groupId, { communityId });
  }

  updateVisibility(groupId: number, visibility: GroupVisibility): Promise<APIResponse> {
    return this.updateSettings(groupId, { visibility });
  }

  updateChannel(groupId: number, enableForum: boolean, enableChat: boolean): Promise<APIResponse> {
    return this.updateSettings(groupId, { enableForum, enableChat });
  }

  updateDescription(groupId: number, description: string): Promise<APIResponse> {
    return this.updateSettings(groupId, { description });
  }

  updateCreateMeetPermission(
    groupId: number,
    createMeetPermission: GroupCreateMeetPermission,
  ): Promise<APIResponse> {
    return this.updateSettings(groupId, { createMeetPermission });
  }

  updateAutoApproval(groupId: number, enableAutoApproval: boolean): Promise<APIResponse> {
    return this.updateSettings(groupId, { enableAutoApproval });
  }

  updateGateType(groupId: number, gateType: GroupGateType): Promise<APIResponse> {
    return this.updateSettings(groupId, { gateType });
  }

  updatePaymentInfo(groupId: number, text: string): Promise<APIResponse> {
    return this.group.updateGroupPaymentInfo(Number(groupId), text);
  }

  /** Saves settings, with rollback on failure. For a draft club, only applies them locally. */
  @asyncTime()
  async updateSettings(
    groupId: number | string,
    settings: Partial<Group>,
    options?: WriteOptions,
  ): Promise<APIResponse> {
    const club = this.state.getByGroupId(Number(groupId));
    if (!club) return this.showNotFound();
    if (club.id === NEW_CLUB) {
      runInAction(() => Object.assign(club, settings));
      return nothingToSend();
    }
    const changed = Object.assign(editableCopy(club), settings);
    const response = await this.optimistic(club, settings, () => this.group.api.saveGroup(changed), {
      ...options,
      merge: ({ body }) => club.parseJson(body),
    });
    void this.state.offlineSave();
    return response;
  }

  /**
   * Joins the club or requests to join. If the user does not play the sport yet, or the requirements must be
   * shown, opens the requirements page, which calls this again with `force`.
   */
  async join(
    { id, refCode }: { id?: number; refCode?: string },
    { alwaysShowRequirements = false, force = false }: JoinOptions = {},
    onSuccess?: () => unknown,
  ): Promise<APIResponse> {
    const club = refCode ? await this.findByCode(refCode) : await this.findById(id);
    if (!club) return this.showNotFound();
    const { user } = this.states;
    if (!force && (alwaysShowRequirements || !user.sportIds.includes(club.sportId))) {
      await this.services.navigation.post(`/overlays/join/club/${refCode ?? id}`, { onSuccess });
      return cancelled();
    }

    if (!user.communityIds.includes(club.communityId))
      await this.services.user.addCommunity(club.communityId, { silent: true });
    const { Invited, Member, Request } = GroupUserStatus;
    const wanted = club.userStatus === Invited ? Member : Request;
    const accessToken = club.accessToken ?? undefined;
    const response = await this.groupUser.changeGroupUserStatus(club.id, user.userId!, wanted, {
      accessToken,
    });
    if (!response.isSuccess) return response;
    if (onSuccess) {
      await onSuccess();
      await this.services.app.refreshHome();
    } else this.welcome(club);
    return response;
  }

  private welcome({ isUserInGroup, name }: Group): void {
    if (isUserInGroup) systemAlert(i18n.s('groups:joined.success.title', { name }));
    else
      systemAlert(
        i18n.s('groups:request_join.success.title', { name }),
        i18n.s('groups:request_join.success.body'),
      );
  }

  private async findByCode(refCode: string): Promise<Group | null> {
    return this.state.getByRefCode(refCode) ?? (await this.loadGroupByRefCode(refCode)).model ?? null;
  }

  private async findById(id?: number): Promise<Group | null> {
    if (!id) return null;
    return this.state.getByGroupId(id) ?? (await this.group.loadGroupById(id)).model ?? null;
  }

  private async loadBatch(ids: readonly number[]): Promise<APIResponse> {
    const scopes = [Counts, Tags, NextActivity, User, Integrations];
    const response = await this.api.loadGroupsByIds(ids, scopes);
    if (response.isSuccess) this.takeAsked(ids, response.body?.groups, scopes);
    return response;
  }

  private takeAsked(ids: readonly number[], records: readonly Wire[] = [], scopes: GroupScopes): void {
    this.take(records, scopes);
    const shown = new Set(records.map(({ id }) => id));
    runInAction(() => {
      for (const id of ids)
        if (shown.has(id)) this.state.hiddenIds.delete(id);
        else this.state.hiddenIds.add(id);
    });
  }
}
