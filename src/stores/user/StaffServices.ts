import { type FeatureFlags, type UserPermissions, UserRole, type UserStatus } from 'contract';
import type { APIResponse } from '~/common/http';
import { BaseService } from '../base';
import { UserAPI } from './UserAPI';

/** What staff may change in the account of anybody. It leaves the signed-in user's own record alone. */
export class StaffServices extends BaseService {
  readonly api = new UserAPI();

  async updatePlayer(userId: number, email?: string, password?: string): Promise<APIResponse> {
    const response = await this.api.updateUserAccount(userId, { email, password });
    await this.services.players.reloadChanged(userId);
    return response;
  }

  async updateUserName(userId: number, name: string): Promise<APIResponse> {
    const response = await this.api.updateUserProfile(userId, { name });
    await this.services.players.reloadChanged(userId);
    return response;
  }

  async updateUserPassword(userId: number, password: string): Promise<APIResponse> {
    if (this.states.user.role !== UserRole.Admin) throw new Error('unauthorized');
    return this.api.updateUserAccount(userId, { password });
  }

  async updateStatus({ userId, status }: { userId: number; status: UserStatus }): Promise<APIResponse> {
    const response = await this.api.updateUserStatus(userId, status);
    await this.services.players.reloadChanged(userId);
    return response;
  }

  /** Switches one feature on or off, whichever it is not. */
  updateFeatureLocks(change: { userId: number; featureFlag: FeatureFlags }): Promise<APIResponse> {
    return this.api.updateUserFeatureFlags(change.userId, change.featureFlag);
  }

  /** Gives or takes one permission, whichever it is not. */
  updatePermissions(change: { userId: number; permission: UserPermissions }): Promise<APIResponse> {
    return this.api.updateUserPermissions(change.userId, change.permission);
  }
}
