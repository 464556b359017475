import {
  type ClubAttendanceRecord,
  type ClubMembershipRecord,
  type ClubUserStatusMap,
  DenormalizedGroupScope as Scope,
  ErrorCode,
  GroupUserStatus,
} from 'contract';
import { runInAction } from 'mobx';
import { type APIResponse, nothingToSend, path } from '~/common/http';
import { asyncTime } from '~/common/timings';
import { mapConcurrently } from '~/common/utilities';
import { attachModel, attachModels, BaseAPI, BaseService, type WithModel, type WithModels } from '../base';
import type { Group } from './Group';
import { GroupUser } from './GroupUser';

interface MembersWish {
  status?: readonly GroupUserStatus[];
  userIds?: readonly number[];
  keyword?: string;
  skip?: number;
  limit?: number;
  sortBy?: string;
}

class GroupUserAPI extends BaseAPI {
  getGroupUser(groupId: number, userId: number) {
    return this.gateway.sendWithToken<ClubMembershipRecord>('GET', path`/groups/${groupId}/users/${userId}`);
  }
  getGroupUsersStatus(groupId: number) {
    return this.gateway.sendWithToken<ClubUserStatusMap>('GET', path`/groups/${groupId}/users/status`);
  }
  getGroupUsers(groupId: number, { userIds, ...wish }: MembersWish) {
    const query = { ...wish, userIds: userIds?.join() };
    return this.gateway.sendWithToken<{ group_users: ClubMembershipRecord[] }>(
      'GET',
      path`/groups/${groupId}/users`,
      query,
    );
  }
  loadGroupUserAttendance(groupId: number, userId: number) {
    return this.gateway.sendWithToken<ClubAttendanceRecord[]>(
      'GET',
      path`/groups/${groupId}/users/${userId}/attendance`,
    );
  }
  deleteGroupUser(groupId: number, userId: number, status?: GroupUserStatus) {
    return this.gateway.sendWithToken('DELETE', path`/groups/${groupId}/users/${userId}`, { status });
  }
  changeGroupUser(groupId: number, userId: number, change: object) {
    return this.gateway.sendWithToken<ClubMembershipRecord>(
      'PUT',
      path`/groups/${groupId}/users/${userId}`,
      change,
    );
  }
}

/** Manages club memberships. */
export class GroupUserServices extends BaseService {
  readonly api = new GroupUserAPI();

  private find(groupId: number): Group | undefined {
    return this.states.groups.getByGroupId(groupId);
  }

  /**
   * Invites, approves or promotes a member; for the user themselves, requests, accepts or declines. Not optimistic, and
   * the response sets the final status: in a club with auto-approval, a request becomes a membership immediately.
   * `seen` is the status that a menu was opened with.
   */
  @asyncTime()
  async changeGroupUserStatus(
    groupId: number,
    userId: number,
    status: GroupUserStatus,
    { accessToken, seen }: { accessToken?: string; seen?: GroupUserStatus } = {},
  ): Promise<APIResponse<ClubMembershipRecord>> {
    const club = this.find(groupId);
    if (!club) return this.showNotFound();
    const seen_status = seen ?? club.getMembership(userId)?.status;
    const change = { access_token: accessToken, status, seen_status };
    const response = this.showFailure(await this.api.changeGroupUser(groupId, userId, change));
    if (response.isOutdated) return response;
    if (response.isSuccess)
      runInAction(() => {
        const { Request } = GroupUserStatus;
        const isAnswered = club.getMembership(userId)?.status === Request && response.body.status !== Request;
        if (isAnswered && club.counts.newRequests) club.counts.newRequests -= 1;
        club.takeMembers([response.body]);
      });
    this.settle(club);
    return response;
  }

  @asyncTime()
  async muteGroupUser(groupId: number, userId: number, isMute: boolean): Promise<APIResponse> {
    const member = this.find(groupId)?.getMembership(userId);
    return this.switch(groupId, member, { isMute }, { is_mute: isMute });
  }

  /**
   * Deletes a membership: to leave, withdraw or decline a request, or remove a member. With the status that the user
   * saw, declining never removes somebody who has become a member meanwhile.
   */
  @asyncTime()
  async deleteGroupUser(groupId: number, userId: number, seen?: GroupUserStatus): Promise<APIResponse> {
    const club = this.find(groupId);
    if (!club) return this.showNotFound();
    const status = seen ?? club.getMembership(userId)?.status;
    const response = await this.api.deleteGroupUser(groupId, userId, status);
    if (response.isOutdated) return response;
    const isGone = response.isSuccess || response.errorCode === ErrorCode.UserNotPartOfGroup;
    if (!isGone) this.showFailure(response);
    else if (userId === this.states.user.userId) this.services.groups.leave(club);
    else runInAction(() => club.dropMember(userId));
    this.settle(club);
    // A member who had already left counts as a success.
    return isGone && !response.isSuccess ? nothingToSend() : response;
  }

  /**
   * Invites many people with one offline save, one refresh of home and at most one error. Resolves to the
   * first failure.
   */
  @asyncTime()
  async inviteUsers(groupId: number, userIds: readonly number[]): Promise<APIResponse> {
    const club = this.find(groupId);
    if (!club) return this.showNotFound();
    const invitation = { status: GroupUserStatus.Invited, is_mute: false };
    const responses = await mapConcurrently(userIds, async (userId) => {
      const response = await this.api.changeGroupUser(groupId, userId, invitation);
      if (response.isSuccess) runInAction(() => club.takeMembers([response.body]));
      return response;
    });
    if (responses.some(({ isSuccess }) => isSuccess)) this.settle(club);
    return this.showFailure(responses.find(({ isSuccess }) => !isSuccess) ?? nothingToSend());
  }

  @asyncTime()
  onTogglePin(groupId: number, userId: number): Promise<APIResponse> {
    const own = this.find(groupId)?.getMembership(userId);
    return this.switch(groupId, own, { isPinned: !own?.isPinned }, { is_pinned: !own?.isPinned });
  }

  @asyncTime()
  onToggleActive(groupId: number, userId: number): Promise<APIResponse> {
    const own = this.find(groupId)?.getMembership(userId);
    return this.switch(groupId, own, { isActive: !own?.isActive }, { is_active: !own?.isActive });
  }

  private async switch(
    groupId: number,
    member: GroupUser | undefined,
    values: Partial<GroupUser>,
    change: object,
  ): Promise<APIResponse> {
    if (!member) return this.showNotFound();
    const response = await this.optimistic(member, values, () =>
      this.api.changeGroupUser(groupId, member.userId, change),
    );
    void this.states.groups.offlineSave();
    return response;
  }

  /** Not cached. */
  @asyncTime()
  getGroupUser(groupId: number, userId: number): Promise<WithModel<GroupUser>> {
    this.services.players.getPlayersByUserIds([userId]);
    return this.withModel(GroupUser, this.api.getGroupUser(groupId, userId));
  }

  /** For standalone lists. Does not update the cached club. */
  @asyncTime()
  async getGroupUsers(
    groupId: number,
    status?: readonly GroupUserStatus[],
    userIds?: readonly number[],
    keyword?: string,
    skip?: number,
    limit?: number,
    sortBy?: string,
  ): Promise<WithModels<GroupUser>> {
    const response = await this.fetch(groupId, { status, userIds, keyword, skip, limit, sortBy });
    return attachModels(response, (body) =>
      body.group_users.map((record) => new GroupUser(this.states, record)),
    );
  }

  /** Loads those of these users who are in the club, and caches them as its members. */
  @asyncTime()
  async loadPartialGroupUsers(groupId: number, userIds: readonly number[]): Promise<WithModels<GroupUser>> {
    const { Admin, Member } = GroupUserStatus;
    const response = await this.fetch(groupId, { status: [Member, Admin], userIds });
    return attachModels(response, ({ group_users: records }) => {
      const club = this.find(groupId);
      if (!club) return records.map((record) => new GroupUser(this.states, record));
      runInAction(() => club.takeMembers(records));
      return records.flatMap(({ user_id }) => club.getMembership(user_id) ?? []);
    });
  }

  private async fetch(groupId: number, wish: MembersWish) {
    const response = await this.api.getGroupUsers(groupId, wish);
    const records = (response.isSuccess && response.body?.group_users) || [];
    if (records.length) this.services.players.getPlayersByUserIds(records.map(({ user_id }) => user_id));
    return response;
  }

  /** The ids of all users related to the club, keyed by membership status. */
  @asyncTime()
  async getGroupUsersStatus(groupId: number): Promise<WithModel<ClubUserStatusMap>> {
    return attachModel(await this.api.getGroupUsersStatus(groupId), (byStatus) => byStatus);
  }

  @asyncTime()
  async loadGroupUserAttendance(groupId: number, userId: number): Promise<WithModels<ClubAttendanceRecord>> {
    return attachModels(await this.api.loadGroupUserAttendance(groupId, userId), (records) => records);
  }

  private settle(club: Group): void {
    runInAction(() => club.forget(Scope.Users, Scope.Counts));
    void this.states.groups.offlineSave();
    void this.services.app.refreshHome();
  }
}
