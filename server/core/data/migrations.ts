import type { DatabaseSync } from 'node:sqlite';
import { clock } from '../clock.ts';

/** The oldest schema version that can still be migrated. */
export const OLDEST_VERSION = 2;

/** Selects the running competitions whose pools are over. */
const ARE_POOLS_OVER = `doc ->> '$.status' = 3 AND doc ->> '$.draw_format' >= 6 AND id NOT IN (
  SELECT pool.doc ->> '$.competition_id' FROM competition_matches AS pool
  WHERE pool.doc ->> '$.stage' = 1 AND pool.doc ->> '$.status' <> 3 AND NOT pool.doc ->> '$.is_removed'
    AND -2 NOT IN (pool.doc ->> '$.team1_status', pool.doc ->> '$.team2_status')
    AND NOT EXISTS (SELECT 1 FROM competition_teams AS team WHERE team.doc ->> '$.status' = -2
      AND team.id IN (pool.doc ->> '$.team1_id', pool.doc ->> '$.team2_id')))`;

/**
 * Each step brings a file to the next schema version. Steps run in the transaction that opens the file, before
 * new tables and columns are added, and are never changed once released. They see the documents as JSON,
 * because the types describe only the newest form.
 */
const STEPS: readonly ((file: DatabaseSync) => void)[] = [
  // 3: A device belongs to the session that registered it. The apps register theirs again at their next start.
  (file) =>
    file.exec(`UPDATE users SET doc = json_set(doc, '$.devices', json('[]'));
      DELETE FROM links WHERE kind = 'device';
      UPDATE competition_participants SET doc = json_set(doc, '$.reserved_by', NULL)`),
  // 4: Kudos score once a day and giver. Those given before keep their score.
  (file) =>
    file.exec(`UPDATE cred SET doc = json_set(doc, '$.days',
      json((SELECT json_group_object(key, json_array(value, '')) FROM json_each(cred.doc, '$.givers'))))`),
  // 5: Limits that requests already have. Repeated links to the same clubs made lists too long, and the apps
  // cannot render deeply nested posts.
  (file) => {
    for (const [table, field, link] of [
      ['meets', 'groups', 'value'],
      ['competitions', 'references', `value ->> 'reference_id', value ->> 'sub_reference'`],
    ])
      file.exec(`UPDATE ${table} SET doc = json_set(doc, '$.${field}', json((
        SELECT json_group_array(json(value)) FROM (SELECT value, min(key) AS place
          FROM json_each(${table}.doc, '$.${field}') GROUP BY ${link} ORDER BY place))))
        WHERE json_array_length(doc, '$.${field}') > 1`);
    const save = file.prepare(`UPDATE posts SET doc = json_set(doc, '$.body', ?) WHERE id = ?`);
    for (const { id, body } of file.prepare(`SELECT id, doc ->> '$.body' AS body FROM posts`).all()) {
      const html = String(body);
      if (isDeeplyNested(html)) save.run(html.replaceAll(/<[^>]*>/g, ' ').trim(), id!);
    }
  },
  // 6: Captains could reserve thousands of spots, which everybody who opens the competition downloads. Of those in no
  // team, as many stay as the competition has spots.
  (file) =>
    file.exec(`DELETE FROM competition_participants WHERE id IN (
      SELECT spot.id FROM competitions, (
        SELECT id, doc ->> '$.competition_id' AS competition_id,
          row_number() OVER (PARTITION BY doc ->> '$.competition_id' ORDER BY doc ->> '$.place') AS number
        FROM competition_participants WHERE doc ->> '$.reference_id' IS NULL AND id NOT IN (
          SELECT doc ->> '$.competition_participant_id' FROM competition_members)) AS spot
      WHERE competitions.id = spot.competition_id AND
        number > competitions.doc ->> '$.participant_max_count' * competitions.doc ->> '$.participant_max_size')`),
  // 7: The numbers of objects were consecutive, so that invented hashes listed the ids of private ones.
  (file) => file.exec('UPDATE objects SET num = random() & 0xfffffffffffff'),
  // 8: New rules rank and seed teams that are level. Where the pools are over, the announced playoffs stay as they are,
  // and the organisers can change their seeds. Competitions without a format get the tiebreakers of new ones.
  (file) =>
    file.exec(`UPDATE competitions SET doc = json_set(doc, '$.manual_seeding', json('true'))
      WHERE ${ARE_POOLS_OVER};
      UPDATE competitions SET doc = json_set(doc, '$.tiebreaker_1', 'h2h_wins', '$.tiebreaker_2', 'score_diff')
      WHERE doc ->> '$.draw_format' IS NULL`),
  // 9: The clubs of meets say who may see each meet, so that they can be counted.
  (file) =>
    file.exec(`DROP TABLE IF EXISTS meet_clubs;
      CREATE TABLE meet_clubs (
        group_id INTEGER NOT NULL, meet_id INTEGER NOT NULL, ends INTEGER NOT NULL, audience TEXT,
        PRIMARY KEY (group_id, meet_id)) WITHOUT ROWID;
      INSERT OR REPLACE INTO meet_clubs SELECT link.value ->> '$.groupId', meets.id, meets.doc ->> '$.end_datetime',
        CASE WHEN meets.doc ->> '$.status' = -1 THEN NULL WHEN meets.doc ->> '$.privacy' = 1 THEN ''
          WHEN json_array_length(meets.doc, '$.groups') > 1 THEN '*' ELSE link.value -> '$.groupTagIds' END
        FROM meets, json_each(meets.doc, '$.groups') AS link`),
  // 10: Who played a match has its own table, since it outlasts a correction of the result.
  (file) => {
    const side = (index: number) => `json_object('definition', NULL, 'players', json((
      SELECT json_group_array(json_object('context_id', value, 'user_id', NULL, 'name', NULL, 'plus_one', json('false')))
      FROM json_each(counted_matches.doc, '$.rosters[${index}]'))))`;
    file.exec(`CREATE TABLE IF NOT EXISTS played_matches (id TEXT PRIMARY KEY, doc TEXT NOT NULL, rev INTEGER NOT NULL);
      INSERT OR IGNORE INTO played_matches SELECT id, json_object('id', id, 'sides', json_array(${side(0)}, ${side(1)})), 1
      FROM counted_matches`);
  },
  // 11: Canceled meets count among those of a club.
  (file) =>
    file.exec(`UPDATE meet_clubs SET audience = (
      SELECT CASE WHEN doc ->> '$.privacy' = 1 THEN '' WHEN json_array_length(doc, '$.groups') > 1 THEN '*'
        ELSE doc -> '$.groups[0].groupTagIds' END FROM meets WHERE id = meet_id) WHERE audience IS NULL`),
  // 12: Names are found with any apostrophe.
  (file) => {
    if (file.prepare(`SELECT 1 FROM sqlite_master WHERE name = 'player_names'`).get())
      file.exec(`UPDATE player_names SET names = replace(replace(names, '‘', ''''), '’', '''')
        WHERE names LIKE '%‘%' OR names LIKE '%’%'`);
  },
  // 13: New members of a direct chat don't read what was written before. Groups are not the private chat of the two
  // people who are left in them.
  (file) =>
    file.exec(`ALTER TABLE channel_members ADD COLUMN since INTEGER NOT NULL DEFAULT 0;
      UPDATE channels SET reference2_id = id, doc = json_set(doc, '$.reference2_id', id)
      WHERE type = 1 AND (doc ->> '$.name' IS NOT NULL OR EXISTS (
        SELECT 1 FROM channel_messages WHERE channel_id = channels.id AND doc ->> '$.type_id' = 3))`),
  // 14: Schedules remember what they gave their coming meets.
  (file) => file.exec(`UPDATE schedules SET doc = json_set(doc, '$.versions', json('{}'))`),
  // 15: Records have all fields of a participant, and who entered a player would tell their team in a hidden roster.
  (file) =>
    file.exec(`UPDATE competition_participants SET doc = json_remove(doc, '$.entered_by', '$.is_unasked')`),
  // 16: Whoever had answered for themselves knows that they collect the fees, also if they never opened the meet.
  (file) =>
    file.exec(`UPDATE meets SET doc = json_set(doc, '$.participants', json((
      SELECT json_group_array(json(CASE WHEN value ->> 'is_unasked' = 0 AND value ->> 'last_seen' IS NULL
        THEN json_set(value, '$.last_seen', value ->> 'created_at') ELSE value END) ORDER BY key)
      FROM json_each(meets.doc, '$.participants'))))`),
  // 17: Responses to changes are kept for a shorter time than those to creations.
  (file) => {
    if (file.prepare(`SELECT 1 FROM sqlite_master WHERE name = 'responses'`).get())
      file.exec(`ALTER TABLE responses RENAME COLUMN created_at TO expires_at;
        UPDATE responses SET expires_at = expires_at + 172800`);
  },
  // 18: Deleted accounts are erased after 30 days, except those that the demo world shows.
  (file) =>
    file.exec(`INSERT OR IGNORE INTO jobs SELECT 'erasure of an account', id, ${clock.now() + 30 * 86400}
      FROM users WHERE doc ->> '$.status' = 3 AND doc ->> '$.email' NOT LIKE '%@demo.test'`),
  // 19: Whole words of names are looked up with a space on both sides. The next search indexes all names again.
  (file) => {
    const has = (table: string) => file.prepare('SELECT 1 FROM sqlite_master WHERE name = ?').get(table);
    if (has('player_names')) file.exec(`UPDATE player_names SET names = ' ' || names || ' '`);
    if (has('search_pending'))
      file.exec('INSERT OR IGNORE INTO search_pending SELECT type, id FROM search_names');
  },
  // 20: The place of a team that gives up goes to the next of its pool, where all pairs were drawn anew. Playoffs that
  // were drawn so stay as they are, because their matches may be on court, and the organisers can change their seeds.
  (file) =>
    file.exec(`UPDATE competitions SET doc = json_set(doc, '$.manual_seeding', json('true'))
      WHERE ${ARE_POOLS_OVER}
        AND id IN (SELECT doc ->> '$.competition_id' FROM competition_teams WHERE doc ->> '$.status' = -2)`),
  // 21: What people were told of their matches is stored whenever it changes, not only while it is undecided who plays.
  (file) => file.exec('DROP TABLE IF EXISTS undecided_matches'),
  // 22: Hosts are reminded of open requests a day before the start, also of those made earlier.
  (file) =>
    file.exec(`INSERT OR IGNORE INTO jobs SELECT 'open requests for a meet', id, doc ->> '$.start_datetime' - 86400
      FROM meets WHERE doc ->> '$.start_datetime' - 86400 > ${clock.now()}`),
  // 23: What people know of their matches is stored in another form, beginning with how things stand.
  (file) => file.exec('DROP TABLE IF EXISTS told_matches'),
];

function isDeeplyNested(html: string): boolean {
  let depth = 0;
  for (const [tag] of html.matchAll(/<\/?[a-z][^>]*>/g)) {
    if (tag.startsWith('</')) depth--;
    else if (!/^<br\b/.test(tag) && ++depth > 20) return true;
  }
  return false;
}

export const SCHEMA_VERSION = OLDEST_VERSION + STEPS.length;

export function migrate(file: DatabaseSync, version: number): void {
  for (const step of STEPS.slice(version - OLDEST_VERSION)) step(file);
}
