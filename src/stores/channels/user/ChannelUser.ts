import { ChannelUserNotifications, type ChannelUserRecord, ChannelUserRole } from 'contract';
import { flag, model, number, oneOf, type Wire } from '../../base';

/** Somebody's place in a chat. */
export class ChannelUser extends model<ChannelUserRecord>()({
  userId: number('user_id'),
  role: oneOf('role', ChannelUserRole.Regular as ChannelUserRole),
  /** Read up to this moment, in milliseconds. */
  lastSeen: number('last_seen'),
  notifications: oneOf('notifications', ChannelUserNotifications.All as ChannelUserNotifications),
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
