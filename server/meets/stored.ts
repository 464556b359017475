import {
  MeetPrivacy,
  type MeetStatus,
  type Id,
  type MeetFlag,
  type MeetMatchConfigRecord,
  type MeetOnlySettings,
  type MeetParticipantRecord,
  type MeetSettings,
  type Seconds,
} from '../../contract/index.ts';
import { collection, sql, table, type Frozen } from '../core/data/db.ts';

/** One participant of a meet: a player, a guest or a reserved spot. */
export interface EntryDocument extends MeetParticipantRecord {
  /** The client-generated id, used to deduplicate retried requests. */
  device_id: string | null;
  added_by: Id | null;
  /** When this person last answered, or opened the meet while neither invited nor declined. */
  last_seen: number | null;
}

/** Includes guests and invitations. Limited because meet lists send every entry. */
export const MOST_ENTRIES = 2000;

export type StoredSettings = Omit<MeetSettings, 'location'>;

export interface MeetDocument extends StoredSettings, MeetOnlySettings {
  id: Id;
  reference_code: string;
  access_token: string;
  status: MeetStatus;
  end_datetime: number;
  schedule_id: string | null;
  schedule_week: string | null;
  match_config: MeetMatchConfigRecord | null;
  /** The settings of the last preview. Becomes `match_config` when the previewed matches are saved. */
  previewed_config: MeetMatchConfigRecord | null;
  flags: Partial<Record<MeetFlag, boolean>>;
  media: { id: string; added_by: Id }[];
  participants: EntryDocument[];
  created_by: Id | null;
  created_at: number;
}

export type Meet = Frozen<MeetDocument>;
export type Entry = Frozen<EntryDocument>;

export const meets = collection<MeetDocument>('meets', {
  numbered: true,
  hashed: true,
  indexes: [
    'reference_code',
    ['community_id', 'end_datetime'],
    ['community_id', 'sport_id', 'end_datetime'],
    ['community_id', 'start_datetime'],
    ['schedule_id', 'start_datetime'],
  ],
});

/** The `links` kind for meets. Each link has the entry's status and the meet's end time. */
export const MEET = 'meet';

table(`CREATE TABLE IF NOT EXISTS meet_clubs (
  group_id INTEGER NOT NULL, meet_id INTEGER NOT NULL, ends INTEGER NOT NULL, audience TEXT,
  PRIMARY KEY (group_id, meet_id)) WITHOUT ROWID`);
table('CREATE INDEX IF NOT EXISTS meet_clubs_ends ON meet_clubs (group_id, ends)');
table('CREATE INDEX IF NOT EXISTS meet_clubs_audience ON meet_clubs (group_id, audience, ends)');
table('CREATE INDEX IF NOT EXISTS meet_clubs_meet ON meet_clubs (meet_id)');

/**
 * Who may see a meet, so that a club's page counts its meets without reading them: "" for everybody, or the tags of the
 * club as JSON. "*" stands for the members of several clubs. Canceled meets count, as they are in the list.
 */
function audienceOf({ groups, privacy }: Pick<Meet, 'groups' | 'privacy'>): string {
  if (privacy === MeetPrivacy.Public) return '';
  return groups.length > 1 ? '*' : JSON.stringify(groups[0]?.groupTagIds);
}

export function indexClubsOf(meet: Meet): void {
  sql('DELETE FROM meet_clubs WHERE meet_id = ?').run(meet.id);
  const insertion = sql('INSERT OR REPLACE INTO meet_clubs VALUES (?, ?, ?, ?)');
  for (const { groupId } of meet.groups) insertion.run(groupId, meet.id, meet.end_datetime, audienceOf(meet));
}

/** The numbers of meets for each audience. */
export const countMeetsOfClub = (clubId: Id, now: Seconds) =>
  sql(`SELECT audience, count(*) AS total, total(ends < ?) AS past FROM meet_clubs
    WHERE group_id = ? GROUP BY audience`).all(now, clubId) as {
    audience: string;
    total: number;
    past: number;
  }[];

/** The meets of a club for these audiences in which the user has an entry, or which are for several clubs. */
export function ownMeetsOfClub(clubId: Id, userId: Id, audiences: readonly string[]): Meet[] {
  const rows = sql(`SELECT meet_id FROM meet_clubs WHERE group_id = ?1 AND audience = '*'
    UNION SELECT meet_id FROM links JOIN meet_clubs ON meet_id = object_id
    WHERE user_id = ?2 AND kind = 'meet' AND group_id = ?1 AND audience IN (SELECT value FROM json_each(?3))`);
  return meets.all(rows.all(clubId, userId, JSON.stringify(audiences)).map((row) => row.meet_id as Id));
}

/** The meets of a club that end within these bounds, in the order of their ends. */
export function meetsOfClub(clubId: Id, { min = 0, max = Number.MAX_SAFE_INTEGER } = {}): Meet[] {
  const rows = sql(
    'SELECT meet_id FROM meet_clubs WHERE group_id = ? AND ends BETWEEN ? AND ? ORDER BY ends, meet_id',
  ).all(clubId, min, max);
  return meets.all(rows.map((row) => row.meet_id as Id));
}
