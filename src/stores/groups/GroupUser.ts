import { type ClubMembershipRecord, GroupUserStatus } from 'contract';
import { flag, model, number, oneOf } from '../base';

/** What ties one person to one club. */
export class GroupUser extends model<ClubMembershipRecord>()({
  userId: number('user_id'),
  status: oneOf('status', GroupUserStatus.Member as GroupUserStatus),
  /** The administrators have silenced this member. */
  isMute: flag('is_mute'),
  /** These two say how the club stands in the member's own home, and come true of nobody else. */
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
