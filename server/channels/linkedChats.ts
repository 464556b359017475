import { randomUUID } from 'node:crypto';
import { ChannelUserRole, type ChannelSystemEvent, type ChannelType, type Id } from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { sql } from '../core/data/db.ts';
import { publish } from '../core/live/publish.ts';
import { memberIds, memberOf, membersOf, saveMember, type Member } from './members.ts';
import { addMember, removeMembers, addMembers, removeChannel, publishChannel } from './people.ts';
import { postEvent } from './posting.ts';
import { channels, newChannel, type Channel } from './stored.ts';

/** Identifies the chat of a meet, club, competition or team. */
export interface ChatOf {
  type: ChannelType;
  id: Id | string;
  team?: string | null;
}

interface ChatPerson {
  user_id: Id;
  /** Defaults to Regular. */
  role?: ChannelUserRole;
  /** Has asked to join, and reads only what is written from then on. */
  isAsking?: boolean;
}
export type ChatPeople = Iterable<ChatPerson>;

/** Called on every change of a meet, so it queries the index directly. */
export function chatOf({ type, id, team = null }: ChatOf): Channel | null {
  const row = sql('SELECT id FROM channels WHERE type = ? AND reference_id = ? AND reference2_id IS ?').get(
    type,
    String(id),
    team,
  );
  return row ? channels.get(row.id as string) : null;
}

const withDerivedRole = ({ user_id, role = ChannelUserRole.Regular, isAsking }: ChatPerson) => ({
  user_id,
  role,
  place: role,
  isAsking,
});

/**
 * Creates or reopens the chat, and syncs its name and members. Manual additions and removals are preserved.
 * Later joins and leaves are posted as messages.
 */
export function saveChat(of: ChatOf, name: string, people: ChatPeople): Channel {
  const wanted = new Map([...people].map((person) => [person.user_id, withDerivedRole(person)]));
  const held = chatOf(of);
  if (!held) {
    const { type, id, team = null } = of;
    const address = { id: randomUUID(), type, reference_id: String(id), reference2_id: team, name };
    const made = newChannel(address);
    for (const person of wanted.values()) addMember(made, person);
    return made;
  }
  const listsChanged = held.archived_at != null || held.name !== name;
  const channel = listsChanged ? channels.patch(held.id, { name, archived_at: null }) : held;
  const members = new Map(membersOf(channel.id).map((member) => [member.user_id, member]));
  const gone = [...members.values()].filter(({ user_id, place }) => place != null && !wanted.has(user_id));
  removeMembers(
    channel,
    gone.map(({ user_id }) => user_id),
  );
  forgetKeptOut(channel, (id) => !wanted.has(id));
  addMembers(
    channel,
    [...wanted.values()].filter((person) => isNewcomer(channel, person, members.get(person.user_id))),
  );
  if (listsChanged) publishChannel(channel);
  return channels.get(channel.id)!;
}

function forgetKeptOut(channel: Channel, isForgotten: (id: Id) => boolean): void {
  const { kept_out } = channels.get(channel.id)!;
  if (kept_out.some(isForgotten))
    channels.patch(channel.id, { kept_out: kept_out.filter((id) => !isForgotten(id)) });
}

/**
 * Also updates an existing member's derived role, and lets them read everything once they are in. A manually set role
 * lasts until the derived one changes.
 */
function isNewcomer(
  channel: Channel,
  { user_id, place, isAsking }: ReturnType<typeof withDerivedRole>,
  member: Member | null | undefined,
): boolean {
  if (member && member.place !== place) saveMember({ ...member, place, role: place });
  if (member?.since && !isAsking) {
    saveMember({ ...memberOf(channel.id, user_id)!, since: 0 });
    publish('load_channel', { channel_id: channel.id }, { users: [user_id] });
  }
  return !member && !channel.kept_out.includes(user_id);
}

/** Adds a member or changes their role. Does nothing if the chat is missing or closed. */
export function joinChat(of: ChatOf, userId: Id, role?: ChannelUserRole): void {
  const channel = chatOf(of);
  if (!channel || channel.archived_at != null) return;
  const person = withDerivedRole({ user_id: userId, role });
  const member = memberOf(channel.id, userId);
  if (isNewcomer(channel, person, member)) addMembers(channel, [person]);
  else if (member && member.place !== person.place) publishChannel(channel);
}

export function leaveChat(of: ChatOf, userId: Id): void {
  const channel = chatOf(of);
  if (!channel) return;
  forgetKeptOut(channel, (id) => id === userId);
  if (memberOf(channel.id, userId)) removeMembers(channel, [userId]);
}

/** Posts a system message: `postInChat(chat, 'meet.updated_time', { start_datetime }, host.id)`. */
export function postInChat(
  of: ChatOf,
  event: ChannelSystemEvent,
  data: Record<string, unknown> | null = null,
  by: Id | null = null,
): void {
  const channel = chatOf(of);
  if (channel) postEvent(channel, event, data, by);
}

/** Hides the chat from everyone, until `saveChat` reopens it with its history. */
export function closeChat(of: ChatOf): void {
  const channel = chatOf(of);
  if (!channel || channel.archived_at != null) return;
  channels.patch(channel.id, { archived_at: clock.now() });
  publish('delete_channel', { channel_id: channel.id }, { users: memberIds(channel.id) });
}

export function deleteChat(of: ChatOf): void {
  const channel = chatOf(of);
  if (channel) removeChannel(channel);
}
