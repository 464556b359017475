import { DenormalizedGroupScope as Scope } from 'contract';
import { BaseMQTT, type MQTTMessage, requestWithRetry } from '../base';

/**
 * The scopes that the home screen needs. Others are reloaded only if cached, since a club may have thousands
 * of members.
 */
const HOME_SCOPES = [
  Scope.User,
  Scope.Admins,
  Scope.Tags,
  Scope.Counts,
  Scope.CoverMedia,
  Scope.NextActivity,
  Scope.Hash,
];

/** Handles live updates of clubs. */
export class GroupsMQTT extends BaseMQTT {
  override async init(): Promise<void> {
    this.gateway.register('load_group', (message) => this.reload(message));
    this.gateway.register('delete_group', (message) => this.forget(message));
  }

  private async reload({ payload: { group_id: id } }: MQTTMessage<'load_group'>): Promise<void> {
    if (!id) return;
    const held = this.states.groups.getByGroupId(id)?.cachedScopes ?? [];
    const scopes = [...new Set([...HOME_SCOPES, ...held])];
    await requestWithRetry(() => this.services.groups.group.loadGroupById(id, scopes));
    await this.services.app.refreshHome();
  }

  private async forget({ payload: { group_id: id } }: MQTTMessage<'delete_group'>): Promise<void> {
    if (!id) return;
    // Somebody who was removed may have opened the club from that very notification. Its page says that it is private.
    const isRefused = this.states.groups.getByGroupId(id)?.isRefused;
    if (!isRefused) await this.services.groups.unloadGroup(id);
    await this.services.app.refreshHome();
  }
}
