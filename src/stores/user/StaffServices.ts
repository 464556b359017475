/*
 * Reads and changes accounts by user id on behalf of staff. Writes pass their response through
 * `showFailure` with the caller's options and return it. Changes to the email, name or status also
 * wait for `reloadChanged`, so the cached player is dealt with before the caller continues.
 */
import {
  type FeatureFlags,
  type UserPermissions,
  type UserRecord,
  UserRole,
  type UserStatus,
} from 'contract';
import { APIResponse } from '~/common/http';
import { attachModel, BaseService, type WithModel, type WriteOptions } from '../base';
import { UserAPI } from './UserAPI';

/** Staff operations on any user's account. They don't update the signed-in user's cached record. */
export class StaffServices extends BaseService {
  /**
   * This instance tracks its own writes: `getUser` here waits for changes sent through this class,
   * not for those of another `UserAPI`.
   */
  readonly api = new UserAPI();

  /** The account with the fields that only staff get. */
  async getUser(userId: number): Promise<WithModel<UserRecord>> {
    // The record itself serves as the model, so nothing is merged into the signed-in user's state.
    return attachModel(await this.api.getUser(userId), (record) => record);
  }

  async updatePlayer(
    userId: number,
    email?: string,
    password?: string,
    options?: WriteOptions,
  ): Promise<APIResponse> {
    // An empty email or password is turned into undefined by the API, so a caller can pass just
    // the one to change.
    const response = this.showFailure(await this.api.updateUserAccount(userId, { email, password }), options);
    await this.services.players.reloadChanged(userId);
    return response;
  }

  async updateUserName(userId: number, name: string, options?: WriteOptions): Promise<APIResponse> {
    const response = this.showFailure(await this.api.updateUserProfile(userId, { name }), options);
    await this.services.players.reloadChanged(userId);
    return response;
  }

  async updateUserPassword(userId: number, password: string, options?: WriteOptions): Promise<APIResponse> {
    // For other roles the 403 is built locally and no request is sent.
    if (this.states.user.role !== UserRole.Admin)
      return this.showFailure(new APIResponse(null, 403, null), options);
    return this.showFailure(await this.api.updateUserAccount(userId, { password }), options);
  }

  async updateStatus(
    { userId, status }: { userId: number; status: UserStatus },
    options?: WriteOptions,
  ): Promise<APIResponse> {
    const response = this.showFailure(await this.api.updateUserStatus(userId, status), options);
    await this.services.players.reloadChanged(userId);
    return response;
  }

  /** Toggles one feature flag. */
  async updateFeatureLocks(
    change: { userId: number; featureFlag: FeatureFlags },
    options?: WriteOptions,
  ): Promise<APIResponse> {
    // The request names the flag but not the wanted value, so repeating it would switch the flag
    // back.
    return this.showFailure(
      await this.api.updateUserFeatureFlags(change.userId, change.featureFlag),
      options,
    );
  }

  /** Toggles one permission. */
  async updatePermissions(
    change: { userId: number; permission: UserPermissions },
    options?: WriteOptions,
  ): Promise<APIResponse> {
    return this.showFailure(await this.api.updateUserPermissions(change.userId, change.permission), options);
  }
}
