import { ChannelUserRole, type ChannelUserRecord, type Id } from '../../contract/index.ts';
import { sql, table } from '../core/data/db.ts';

export interface Member extends ChannelUserRecord {
  channel_id: string;
  /** The role derived from the meet, club or competition. Null for a manually added member. */
  place: ChannelUserRole | null;
  /** In milliseconds. The member cannot read messages from before. */
  since: number;
}

/** A raw table rather than a collection: every meet has a chat, so there are many small rows. */
table(`CREATE TABLE IF NOT EXISTS channel_members (
  channel_id TEXT NOT NULL, user_id INTEGER NOT NULL, role INTEGER NOT NULL, place INTEGER, last_seen INTEGER NOT NULL,
  notifications INTEGER NOT NULL, is_archived INTEGER NOT NULL, since INTEGER NOT NULL DEFAULT 0,
  PRIMARY KEY (channel_id, user_id)) WITHOUT ROWID`);
table('CREATE INDEX IF NOT EXISTS channel_members_user ON channel_members (user_id)');

const read = (row: unknown): Member => {
  const member = row as Member;
  return { ...member, is_archived: Boolean(member.is_archived) };
};

export function memberOf(channelId: string, userId: Id): Member | null {
  const row = sql('SELECT * FROM channel_members WHERE channel_id = ? AND user_id = ?').get(
    channelId,
    userId,
  );
  return row ? read(row) : null;
}

export const membersOf = (channelId: string): Member[] =>
  sql('SELECT * FROM channel_members WHERE channel_id = ? ORDER BY user_id').all(channelId).map(read);

export const memberIds = (channelId: string): Id[] =>
  sql('SELECT user_id FROM channel_members WHERE channel_id = ? ORDER BY user_id')
    .all(channelId)
    .map((row) => row.user_id as Id);

export const chatsWithAdmin = (userId: Id): string[] =>
  sql('SELECT channel_id FROM channel_members WHERE user_id = ? AND role = ?')
    .all(userId, ChannelUserRole.Admin)
    .map((row) => row.channel_id as string);

export function saveMember(member: Member): Member {
  sql('INSERT OR REPLACE INTO channel_members VALUES (?, ?, ?, ?, ?, ?, ?, ?)').run(
    member.channel_id,
    member.user_id,
    member.role,
    member.place,
    member.last_seen,
    member.notifications,
    Number(member.is_archived),
    member.since,
  );
  return member;
}

/** The time from which on all members can read messages. */
export const readByAllSince = (channelId: string): number =>
  Number(sql('SELECT max(since) AS since FROM channel_members WHERE channel_id = ?').get(channelId)!.since);

export function dropMember(channelId: string, userId: Id): void {
  sql('DELETE FROM channel_members WHERE channel_id = ? AND user_id = ?').run(channelId, userId);
}

/** Unarchives the chat for all members. */
export function unarchiveForAll(channelId: string): void {
  sql('UPDATE channel_members SET is_archived = 0 WHERE channel_id = ? AND is_archived').run(channelId);
}
