import { DenormalizedGroupScope as Scope } from 'contract';
import { BaseMQTT, type MQTTMessage, retryWhenOnline, throttleById } from '../base';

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
  private readonly load = retryWhenOnline(this.services, (id: number) => {
    const held = this.states.groups.getByGroupId(id)?.cachedScopes ?? [];
    return this.services.groups.group.loadGroupById(id, [...new Set([...HOME_SCOPES, ...held])]);
  });
  private readonly reload = throttleById((id: number) => this.loadGroup(id));

  override async init(): Promise<void> {
    this.gateway.register('load_group', async ({ payload: { group_id: id } }) => id && this.reload(id));
    this.gateway.register('delete_group', (message) => this.forget(message));
  }

  private async loadGroup(id: number): Promise<void> {
    await this.load(id);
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
