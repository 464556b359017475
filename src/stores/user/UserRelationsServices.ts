/*
 * Keeps the list of relations in the user's state in step with the server. Loading replaces the
 * whole list, adding waits for the server's record, and removing goes through `optimistic` with
 * the shortened list. When a block disappears, the player concerned is loaded again in full. Each
 * path also saves the user's offline copy after a change.
 */
import { FULL_SCOPE, type UserRelationRecord, UserRelationsType } from 'contract';
import { runInAction } from 'mobx';
import { type APIResponse, notFound, nothingToSend, path } from '~/common/http';
import { asyncTime } from '~/common/timings';
import { BaseAPI, BaseService } from '../base';
import { UserRelation } from './UserRelation';

class UserRelationsAPI extends BaseAPI {
  getRelations(userId: number) {
    return this.gateway.sendWithToken<UserRelationRecord[]>('GET', path`/users/${userId}/relations`);
  }
  addRelation(userId: number, type: UserRelationsType, target_user_id: number) {
    return this.gateway.sendWithToken<UserRelationRecord>('POST', path`/users/${userId}/relations`, {
      type,
      target_user_id,
    });
  }
  deleteRelation(userId: number, type: UserRelationsType, target_user_id: number) {
    return this.gateway.sendWithToken('DELETE', path`/users/${userId}/relations`, { type, target_user_id });
  }
}

/** Manages the signed-in user's blocks and favourites. */
export class UserRelationsServices extends BaseService {
  readonly api = new UserRelationsAPI();

  @asyncTime()
  async loadRelations(): Promise<APIResponse> {
    const { userId } = this.states.user;
    if (userId === null) return notFound();
    const response = await this.api.getRelations(userId);
    if (!response.isSuccess || !Array.isArray(response.body)) return response;
    // Has to be read before `hold`, since `blocked` is derived from the relations currently in the
    // state.
    const before = this.blocked;
    this.hold(response.body.map(this.build));
    const blocked = new Set(this.blocked);
    // If 4 and 7 were blocked and only 7 still is, 4 is loaded again. A user blocked in both
    // directions stays in the set until both blocks are gone.
    await this.reloadUnblocked(before.filter((id) => !blocked.has(id)));
    return response;
  }

  /** In either direction. */
  private get blocked(): number[] {
    const { blockedByUserIds, blockedUserIds } = this.states.user;
    return [...blockedUserIds, ...blockedByUserIds];
  }

  /** Reloads unblocked players, because the server sent only their names while they were blocked. */
  private async reloadUnblocked(userIds: readonly number[]): Promise<void> {
    await this.services.players.getPlayersByUserIdsSync(userIds, FULL_SCOPE);
  }

  /** The relation is cached once the server has created it. */
  @asyncTime()
  async addRelation(type: UserRelationsType, targetUserId: number): Promise<APIResponse> {
    if (this.find(type, targetUserId)) return nothingToSend();
    const response = this.showFailure(
      await this.api.addRelation(this.states.user.userId!, type, targetUserId),
    );
    // Builds on the list as it is after the request, so relations that arrived in the meantime are
    // kept.
    if (response.isSuccess && response.body)
      this.hold([...this.states.user.relations, this.build(response.body)]);
    return response;
  }

  @asyncTime()
  async removeRelation(type: UserRelationsType, targetUserId: number): Promise<APIResponse> {
    const { user } = this.states;
    const held = this.find(type, targetUserId);
    // Compared by identity. If the relation isn't held, the list keeps its contents and the
    // request is sent all the same.
    const relations = user.relations.filter((relation) => relation !== held);
    const response = await this.optimistic(user, { relations }, () =>
      this.api.deleteRelation(user.userId!, type, targetUserId),
    );
    // Saved after the answer, whatever it was, so that the offline copy matches what `optimistic`
    // left in the state.
    void user.offlineSave();
    if (response.isSuccess && type === UserRelationsType.Block) await this.reloadUnblocked([targetUserId]);
    return response;
  }

  private find(type: UserRelationsType, targetUserId: number): UserRelation | undefined {
    return this.states.user.relations.find(
      (relation) => relation.type === type && relation.targetUserId === targetUserId,
    );
  }

  /**
   * An arrow function, because `map` calls it without a `this`.
   */
  private readonly build = (record: UserRelationRecord) => new UserRelation(this.states, record);

  /**
   * Assigns a new array, because the field is observed by reference: pushing into the old one
   * would notify nobody.
   */
  private hold(relations: UserRelation[]): void {
    runInAction(() => (this.states.user.relations = relations));
    void this.states.user.offlineSave();
  }
}
