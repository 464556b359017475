import { type ClubTagRecord, DenormalizedGroupScope as Scope, type GroupTagVisibility } from 'contract';
import { runInAction } from 'mobx';
import { type APIResponse, path } from '~/common/http';
import { asyncTime } from '~/common/timings';
import { BaseAPI, BaseService } from '../base';
import type { Group } from './Group';
import { GroupTag } from './GroupTag';

class GroupTagAPI extends BaseAPI {
  getGroupTags(groupId: number) {
    return this.gateway.sendWithToken<ClubTagRecord[]>('GET', path`/groups/${groupId}/tags`);
  }
  getGroupTagUsers(groupId: number, tagId: string) {
    return this.gateway.sendWithToken<ClubTagRecord['users']>(
      'GET',
      path`/groups/${groupId}/tags/${tagId}/users`,
    );
  }
  createGroupTag(groupId: number, tag: object) {
    return this.gateway.sendWithToken<ClubTagRecord>('POST', path`/groups/${groupId}/tags`, tag);
  }
  updateGroupTag(
    groupId: number,
    tagId: string,
    tag: string,
    visibility: GroupTagVisibility,
    userIds: readonly number[],
  ) {
    const change = { tag, visibility, user_ids: userIds.join() };
    return this.gateway.sendWithToken<ClubTagRecord>('PUT', path`/groups/${groupId}/tags/${tagId}`, change);
  }
  deleteGroupTag(groupId: number, tagId: string) {
    return this.gateway.sendWithToken('DELETE', path`/groups/${groupId}/tags/${tagId}`);
  }
  /** Without `expired_at`, the tag never expires. */
  upsertGroupTagUser(groupId: number, tagId: string, userId: number, expired_at?: number) {
    const holder = path`/groups/${groupId}/tags/${tagId}/users/${userId}`;
    return this.gateway.sendWithToken<ClubTagRecord>('PUT', holder, { expired_at });
  }
  deleteGroupTagUser(groupId: number, tagId: string, userId: number) {
    return this.gateway.sendWithToken('DELETE', path`/groups/${groupId}/tags/${tagId}/users/${userId}`);
  }
}

/** Manages member tags. Pending changes are flagged, and rolled back on failure. */
export class GroupTagServices extends BaseService {
  readonly api = new GroupTagAPI();

  @asyncTime()
  async createGroupTag(
    groupId: number,
    id: string,
    tag: string,
    visibility: GroupTagVisibility,
    order: number,
    userIds: readonly number[] = [],
  ): Promise<APIResponse> {
    const club = this.states.groups.getByGroupId(groupId);
    if (!club) return this.showNotFound();
    const made = new GroupTag(this.states, { id, group_id: groupId, tag, visibility, order });
    runInAction(() => {
      made.isCreating = true;
      club.tags = [made, ...club.tags];
    });
    const record = { id, tag, visibility, order, user_ids: userIds.join() };
    const response = await this.api.createGroupTag(groupId, record);
    return this.settle(club, response, () => {
      made.isCreating = false;
      const others = club.tags.filter((held) => held.id !== id);
      club.tags = response.isSuccess ? [made.parseJson(response.body), ...others] : others;
    });
  }

  @asyncTime()
  async deleteGroupTag(groupId: number, id: string): Promise<APIResponse> {
    const { club, tag } = this.find(groupId, id);
    if (!club || !tag) return this.showNotFound();
    runInAction(() => (tag.isDeleting = true));
    const response = await this.api.deleteGroupTag(groupId, id);
    return this.settle(club, response, () => {
      tag.isDeleting = false;
      if (response.isSuccess) club.tags = club.tags.filter((held) => held.id !== id);
    });
  }

  /** Gives the tag to a member, or changes its expiry. */
  @asyncTime()
  async upsertGroupTagUser(
    groupId: number,
    id: string,
    userId: number,
    expiredAt?: number | null,
  ): Promise<APIResponse> {
    const { club, tag } = this.find(groupId, id);
    if (!club || !tag) return this.showNotFound();
    const holder = tag.users.find((held) => held.userId === userId);
    if (!holder) return this.give(club, tag, userId, expiredAt ?? null);
    runInAction(() => (holder.isModifying = true));
    const values = { expiredAt: expiredAt ?? null };
    const send = () => this.api.upsertGroupTagUser(groupId, id, userId, expiredAt ?? undefined);
    const response = await this.optimistic(holder, values, send, { silent: true });
    return this.settle(club, response, () => {
      holder.isModifying = false;
      if (response.isSuccess) tag.parseJson(response.body);
    });
  }

  private async give(
    club: Group,
    tag: GroupTag,
    userId: number,
    expired_at: number | null,
  ): Promise<APIResponse> {
    const name = this.states.players.getByUserId(userId)?.name ?? '';
    runInAction(() => tag.giveTo({ user_id: userId, name, expired_at }));
    const holder = tag.users.at(-1)!;
    runInAction(() => (holder.isCreating = true));
    const response = await this.api.upsertGroupTagUser(club.id, tag.id, userId, expired_at ?? undefined);
    return this.settle(club, response, () => {
      holder.isCreating = false;
      if (response.isSuccess) tag.parseJson(response.body);
      else tag.takeFrom(userId);
    });
  }

  @asyncTime()
  async deleteGroupTagUser(groupId: number, id: string, userId: number): Promise<APIResponse> {
    const { club, tag } = this.find(groupId, id);
    const holder = tag?.users.find((held) => held.userId === userId);
    if (!club || !tag || !holder) return this.showNotFound();
    runInAction(() => (holder.isDeleting = true));
    const response = await this.api.deleteGroupTagUser(groupId, id, userId);
    return this.settle(club, response, () => {
      holder.isDeleting = false;
      if (response.isSuccess) tag.takeFrom(userId);
    });
  }

  private find(groupId: number, tagId: string): { club?: Group; tag?: GroupTag } {
    const club = this.states.groups.getByGroupId(groupId);
    return { club, tag: club?.tags.find(({ id }) => id === tagId) };
  }

  private settle(club: Group, response: APIResponse, change: () => void): APIResponse {
    if (response.isOutdated) return response;
    runInAction(() => {
      change();
      club.forget(Scope.Tags);
    });
    void this.states.groups.offlineSave();
    return this.showFailure(response);
  }
}
