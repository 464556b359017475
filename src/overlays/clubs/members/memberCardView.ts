import { GroupUserStatus } from 'contract';
import type { Group, GroupTag, GroupUser } from '~/stores/groups';
import { expiryNote } from '../tags/tagExpiry';

/** "Ladder · Juniors · (+1)": the member's tags that the user may see. */
function tagLine(group: Group, userId: number): string {
  const held = group.userTagsMap.get(userId) ?? [];
  const names = group.activeTags.filter(({ id }) => held.includes(id)).map(({ tag }) => tag);
  return (names.length > 2 ? [...names.slice(0, 2), `(+${names.length - 2})`] : names).join(' · ');
}

/** All that a member's card shows besides the player, as plain values that can be compared. */
export function memberCardView(group: Group, member: GroupUser, type: 'admins' | 'members', tag?: GroupTag) {
  const { userId, status, isAdmin, isMute } = member;
  return {
    userId,
    status,
    mark: isMute ? ('mute' as const) : isAdmin ? ('admin' as const) : null,
    canAccept: status === GroupUserStatus.Request && group.isUserGated,
    tags: type === 'members' && !tag ? tagLine(group, userId) : '',
    expiry: tag ? expiryNote(tag, userId) : null,
  };
}
