import { randomUUID } from 'node:crypto';
import { ChannelUserRole, type ChannelSystemEvent, type ChannelType, type Id } from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { sql } from '../core/data/db.ts';
import { publish } from '../core/live/publish.ts';
import { memberIds, memberOf, membersOf, saveMember, type Member } from './members.ts';
import { addMember, letGo, letIn, removeChannel, publishChannel } from './people.ts';
import { postEvent } from './posting.ts';
import { channels, newChannel, type Channel } from './stored.ts';

/** Names the chat of a meet, a club, a competition, or one of its teams. */
export interface ChatOf {
  type: ChannelType;
  id: Id | string;
  team?: string | null;
}

interface ChatPerson {
  user_id: Id;
  /** Regular, unless told otherwise. */
  role?: ChannelUserRole;
}
export type ChatPeople = Iterable<ChatPerson>;

/** Asked at every change of a meet, so it goes straight to the index. */
export function chatOf({ type, id, team = null }: ChatOf): Channel | null {
  const row = sql('SELECT id FROM channels WHERE type = ? AND reference_id = ? AND reference2_id IS ?').get(
    type,
    String(id),
    team,
  );
  return row ? channels.get(row.id as string) : null;
}

const placed = ({ user_id, role = ChannelUserRole.Regular }: ChatPerson) => ({
  user_id,
  role,
  place: role,
});

/**
 * From now on there is this chat, under this name and with exactly these people; whom somebody has asked in or sent
 * away by hand stays so. Whoever comes or goes later leaves a line. A closed chat opens again.
 */
export function saveChat(of: ChatOf, name: string, people: ChatPeople): Channel {
  const wanted = new Map([...people].map((person) => [person.user_id, placed(person)]));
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
  letGo(
    channel,
    gone.map(({ user_id }) => user_id),
  );
  forgetKeptOut(channel, (id) => !wanted.has(id));
  letIn(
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

/** Whoever is in already takes the new place; a role that was given by hand stays until the place changes. */
function isNewcomer(
  channel: Channel,
  { user_id, place }: ReturnType<typeof placed>,
  member: Member | null | undefined,
): boolean {
  if (member && member.place !== place) saveMember({ ...member, place, role: place });
  return !member && !channel.kept_out.includes(user_id);
}

/** One person comes, or gets another role. Nothing happens while there is no such chat, or it is closed. */
export function joinChat(of: ChatOf, userId: Id, role?: ChannelUserRole): void {
  const channel = chatOf(of);
  if (!channel || channel.archived_at != null) return;
  const person = placed({ user_id: userId, role });
  const member = memberOf(channel.id, userId);
  if (isNewcomer(channel, person, member)) letIn(channel, [person]);
  else if (member && member.place !== person.place) publishChannel(channel);
}

export function leaveChat(of: ChatOf, userId: Id): void {
  const channel = chatOf(of);
  if (!channel) return;
  forgetKeptOut(channel, (id) => id === userId);
  if (memberOf(channel.id, userId)?.place != null) letGo(channel, [userId]);
}

/** The chat says by itself what has changed: `postInChat(chat, 'meet.updated_time', { start_datetime }, host.id)`. */
export function postInChat(
  of: ChatOf,
  event: ChannelSystemEvent,
  data: Record<string, unknown> | null = null,
  by: Id | null = null,
): void {
  const channel = chatOf(of);
  if (channel) postEvent(channel, event, data, by);
}

/** Nobody sees it any more, until `saveChat` opens it again with all that was said. */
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
