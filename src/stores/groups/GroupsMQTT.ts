import { DenormalizedGroupScope as Scope } from 'contract';
import type { MQTTMessage } from '../base';
import { BaseMQTT } from '../base';

/** What home shows of a club; more of one that nobody has opened yet would be loaded for nothing. */
const AT_FIRST = [Scope.Tags, Scope.Counts, Scope.CoverMedia, Scope.NextActivity];

/** Follows clubs that were changed elsewhere. */
export class GroupsMQTT extends BaseMQTT {
  override async init(): Promise<void> {
    this.gateway.register('load_group', (message) => this.reload(message));
    this.gateway.register('delete_group', (message) => this.forget(message));
  }

  /** Asks again for the parts that are held, and for the own membership, which may have changed. */
  private async reload({ payload: { group_id: id } }: MQTTMessage<'load_group'>): Promise<void> {
    if (!id) return;
    const held = this.states.groups.getByGroupId(id)?.heldParts ?? [];
    const parts = held.length ? held : AT_FIRST;
    await this.services.groups.group.loadGroupById(id, [...new Set([...parts, Scope.User, Scope.Hash])]);
    await this.states.app.bus.emit('home.activities.refresh');
  }

  private async forget({ payload: { group_id: id } }: MQTTMessage<'delete_group'>): Promise<void> {
    if (!id) return;
    await this.services.groups.unloadGroup(id);
    await this.states.app.bus.emit('home.activities.refresh');
  }
}
