import { ChannelType, ChannelUserRole, UNLISTED_WHEN_EMPTY, type Id } from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { sql } from '../core/data/db.ts';
import { blockedFor } from '../core/auth/permissions.ts';
import { newChats } from '../users/index.ts';
import { memberOf, saveMember } from './members.ts';
import { publishRead } from './posting.ts';
import { closedTypes } from './staff.ts';
import { channels, directReference, type Channel } from './stored.ts';

interface InboxQuery {
  types?: readonly number[];
  isUnread?: boolean;
  isArchived?: boolean;
  offset?: number;
  limit?: number;
}

/**
 * A user's chats, most recently active first. Excludes blocked two-person chats, those that the user has left, and
 * direct and competition chats in which nobody has written yet.
 */
export function chatsOf(userId: Id, wish: InboxQuery = {}): Channel[] {
  const { types = [], isUnread = false, isArchived = false, offset = 0, limit = -1 } = wish;
  const parted = [...blockedFor(userId)].map((other) => directReference([userId, other]));
  const rows = sql(
    `SELECT c.id FROM channel_members AS m JOIN channels AS c ON c.id = m.channel_id
     WHERE m.user_id = ?1 AND c.doc ->> 'archived_at' IS NULL AND m.is_archived = ?2
     AND (?3 = 0 OR c.doc ->> 'last_highlight_at' > m.last_seen)
     AND (?4 = '[]' OR c.type IN (SELECT value FROM json_each(?4)))
     AND (c.type NOT IN (${UNLISTED_WHEN_EMPTY.join()}) OR c.doc ->> 'last_highlight_at' > 0)
     AND (m.since = 0 OR EXISTS (
       SELECT 1 FROM channel_messages WHERE channel_id = c.id AND created_at >= m.since))
     AND (c.type <> ${ChannelType.None} OR c.reference_id NOT IN (SELECT value FROM json_each(?5)))
     AND NOT (m.place IS ${ChannelUserRole.Regular} AND c.type IN (SELECT value FROM json_each(?8)))
     ORDER BY c.doc ->> 'updated_at' DESC, c.id LIMIT ?6 + 0 OFFSET ?7`,
  ).all(
    userId,
    Number(isArchived),
    Number(isUnread),
    JSON.stringify(types),
    JSON.stringify(parted),
    limit,
    offset,
    JSON.stringify(closedTypes(userId)),
  );
  return channels.all(rows.map((row) => row.id as string));
}

export function markAllRead(userId: Id): void {
  const unread = chatsOf(userId, { isUnread: true });
  const last_seen = Math.max(clock.nowMs(), ...unread.map(({ last_highlight_at }) => last_highlight_at));
  const ids = unread.map(({ id }) => id);
  for (const id of ids) saveMember({ ...memberOf(id, userId)!, last_seen });
  publishRead(ids, last_seen, userId);
}

newChats.implement(
  (userId, since) =>
    chatsOf(userId, { isUnread: true }).filter((chat) => chat.last_highlight_at > since * 1000).length,
);
