/*
 * Adds the picked users to a chat channel as regular members, with one request per user. Existing
 * members are read from the cached channel, which load refreshes, so load should finish before
 * anything is submitted.
 */
import { ChannelUserRole } from 'contract';
import { computed } from 'mobx';
import { mapConcurrently } from '~/common/utilities';
import stores from '~/stores';
import { ADDED, confirmation, type InviteTab, InviteTarget, type Picks } from './InviteTarget';

export class ChannelTarget extends InviteTarget {
  override readonly isAdding = true;

  get reference() {
    return stores.states.channels.find(this.id);
  }

  @computed get unavailable() {
    // Without a cached channel this is `new Set(undefined)`, which is empty.
    return new Set(this.reference?.users.map(({ userId }) => userId));
  }

  get tabs(): InviteTab[] {
    return [];
  }

  /** Adding somebody who is already a member would reset their role. */
  override async load() {
    await stores.services.channels.user.loadChannelUsers(this.id);
  }

  async submit({ userIds }: Picks) {
    const add = (userId: number) =>
      stores.services.channels.user.addChannelUser(this.id, userId, ChannelUserRole.Regular);
    // One failed request makes the result null, even if other users were added.
    return confirmation(await mapConcurrently(userIds, add), ADDED);
  }
}
