import { ChannelType, ChannelUserRole, isUuid, MOST_CHAT_MEMBERS, type Id } from '../../contract/index.ts';
import { countCreation } from '../core/http/dailyLimits.ts';
import { conflict, invalid } from '../core/http/errors.ts';
import { atMost, checkedName, Input } from '../core/http/input.ts';
import { isActive, type User } from '../core/data/users.ts';
import { areBlocked, need } from '../core/auth/permissions.ts';
import { chatsWithAdmin, memberOf, membersOf, saveMember } from './members.ts';
import { addMember, isLastAdmin, publishChannel } from './people.ts';
import { channels, isDirect, newChannel, directReference, peopleIn, type Channel } from './stored.ts';

/**
 * The direct chat with exactly these members. Leaving can produce duplicates; the most recently active wins. Two
 * people find only their private chat, not a group of which they are left.
 */
export function chatAmong(people: Iterable<Id>): Channel | null {
  const reference_id = directReference(people);
  const reference2_id = peopleIn(reference_id).length === 2 ? null : undefined;
  const found = channels.where({ type: ChannelType.None, reference_id, reference2_id });
  return found.toSorted((a, b) => b.updated_at - a.updated_at)[0] ?? null;
}

export const chatName = (name: string | null | undefined): string | null =>
  name?.trim() ? checkedName(name) : null;

/** Throws unless the viewer may add this user to a chat. */
export function needReachable(viewer: User, userId: Id): void {
  if (!isActive(userId)) throw invalid();
  need(!areBlocked(viewer.id, userId));
}

/** Opens a direct chat. The other members see it only once it has a message. */
export function openDirect(viewer: User, input: Input): Channel {
  const id = input.text('id');
  const known = id == null ? null : channels.get(id);
  if (known && memberOf(known.id, viewer.id)) return known;
  if (known) throw conflict('channel_exists');
  if (!isUuid(id) || input.integer('type') !== ChannelType.None) throw invalid();
  const others = new Set(input.records('users').map((user) => new Input(user).integer('user_id') ?? 0));
  others.delete(viewer.id);
  if (!others.size) throw invalid();
  for (const userId of atMost([...others], MOST_CHAT_MEMBERS)) needReachable(viewer, userId);
  const people = [viewer.id, ...others];
  const held = chatAmong(people);
  if (held) return held;
  countCreation(viewer.id);
  const name = chatName(input.text('name'));
  const channel = newChannel({
    id,
    type: ChannelType.None,
    reference_id: directReference(people),
    reference2_id: name == null ? null : id,
    name,
  });
  for (const user_id of people) {
    const role = user_id === viewer.id ? ChannelUserRole.Admin : ChannelUserRole.Regular;
    addMember(channel, { user_id, role, place: null });
  }
  return channel;
}

/** For an account that is closed: the group chats of which it is the only admin go to the next member. */
export function handOverChats(userId: Id): void {
  for (const channel of channels.all(chatsWithAdmin(userId))) {
    if (!isDirect(channel) || !isLastAdmin(channel, userId)) continue;
    const next = membersOf(channel.id).find(({ user_id }) => user_id !== userId && isActive(user_id));
    if (!next) continue;
    saveMember({ ...next, role: ChannelUserRole.Admin });
    saveMember({ ...memberOf(channel.id, userId)!, role: ChannelUserRole.Regular });
    publishChannel(channel);
  }
}
