import { ChannelUserNotifications, ChannelUserRole } from 'contract';
import { flag, model, number, oneOf } from '../../base';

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
  get isMuted(): boolean {
    return this.notifications === ChannelUserNotifications.None;
  }

  get user() {
    return this.states.players.getByUserId(this.userId);
  }
}
