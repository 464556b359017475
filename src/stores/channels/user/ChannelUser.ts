import { ChannelUserNotifications, ChannelUserRole } from 'contract';
import { flag, model, number, oneOf, type Wire } from '../../base';

/** Somebody's place in a chat. */
export class ChannelUser extends model({
  userId: number('user_id'),
  role: oneOf<ChannelUserRole>('role', ChannelUserRole.Regular),
  /** Read up to this moment, in milliseconds. */
  lastSeen: number('last_seen'),
  notifications: oneOf<ChannelUserNotifications>('notifications', ChannelUserNotifications.All),
  /** Put away by this member, until somebody writes again. */
  isArchived: flag('is_archived'),
}) {
  /** What was read stays read, whatever an answer says that was on its way meanwhile. */
  override parseJson(reply?: Wire | null): this {
    const lastSeen: number = this.brought('last_seen') ?? 0;
    return super.parseJson(reply && reply.last_seen < lastSeen ? { ...reply, last_seen: lastSeen } : reply);
  }

  get isMuted(): boolean {
    return this.notifications === ChannelUserNotifications.None;
  }

  get user() {
    return this.states.players.getByUserId(this.userId);
  }
}
