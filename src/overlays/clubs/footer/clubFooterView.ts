import { GroupUserStatus } from 'contract';
import type { Group } from '~/stores/groups';

export type ClubFooterView =
  | 'follow'
  | 'unfollow'
  | 'requested'
  | 'invited'
  | 'join'
  | 'ask'
  | 'share'
  | 'shareAndInvite';

type Facts = Pick<
  Group,
  'isExternal' | 'isUserInGroup' | 'isUserGated' | 'userStatus' | 'enableAutoApproval'
>;

/** The next step that the footer offers. On the club's home, members find sharing and inviting in the menu instead. */
export function clubFooterView(club: Facts, place: 'home' | 'members'): ClubFooterView | null {
  if (club.isExternal) return club.isUserInGroup ? 'unfollow' : 'follow';
  if (club.userStatus === GroupUserStatus.Request) return 'requested';
  if (club.userStatus === GroupUserStatus.Invited) return 'invited';
  if (!club.isUserInGroup) return club.enableAutoApproval ? 'join' : 'ask';
  if (place === 'home') return null;
  return club.isUserGated ? 'shareAndInvite' : 'share';
}
