import { ChannelUserNotifications, type ChannelUserRecord, ChannelUserRole } from 'contract';
import { flag, model, number, oneOf, type Wire } from '../../base';

/** A user's membership of a chat. */
export class ChannelUser extends model<ChannelUserRecord>()({
  userId: number('user_id'),
  role: oneOf('role', ChannelUserRole.Regular as ChannelUserRole),
  /** The time up to which the user has read, in milliseconds. */
  lastSeen: number('last_seen'),
  notifications: oneOf('notifications', ChannelUserNotifications.All as ChannelUserNotifications),
  /** Archived by this member until the next message. */
  isArchived: flag('is_archived'),
}) {
  /** `lastSeen` never moves backwards, so a stale response cannot mark messages unread. */
  override parseJson(reply?: Wire | null): this {
    const lastSeen: number = this.rawValue('last_seen') ?? 0;
    return super.parseJson(reply && reply.last_seen < lastSeen ? { ...reply, last_seen: lastSeen } : reply);
  }

  get isMuted(): boolean {
    return this.notifications === ChannelUserNotifications.None;
  }

  get user() {
    return this.states.players.getByUserId(this.userId);
  }
}
