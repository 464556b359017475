import { type ClubMembershipRecord, GroupUserStatus } from 'contract';
import { flag, model, number, oneOf } from '../base';

/** A user's membership of a club. */
export class GroupUser extends model<ClubMembershipRecord>()({
  userId: number('user_id'),
  status: oneOf('status', GroupUserStatus.Member as GroupUserStatus),
  /** The admins have muted this member. */
  isMute: flag('is_mute'),
  /**
   * `isPinned` and `isActive` control the club on the member's home screen. Accurate only for the signed-in
   * user.
   */
  isPinned: flag('is_pinned'),
  isActive: flag('is_active', true),
  joinedAt: number('joined_at'),
}) {
  get user() {
    return this.states.players.getByUserId(this.userId);
  }

  get isAdmin(): boolean {
    return this.status === GroupUserStatus.Admin;
  }
}
