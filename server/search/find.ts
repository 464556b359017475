import { normaliseCode, type Id, type SearchResultRecord } from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { sql, table } from '../core/data/db.ts';
import type { User } from '../core/data/users.ts';
import { folded } from '../core/data/slugs.ts';
import type { Kind } from './kinds.ts';

/** Every name that can be looked for, without accents and case, with a blank before each word. */
table(`CREATE TABLE IF NOT EXISTS search_names (
  type INTEGER NOT NULL, id NOT NULL, rev INTEGER NOT NULL, words TEXT NOT NULL, code TEXT,
  community_id INTEGER, ends INTEGER, PRIMARY KEY (type, id)) WITHOUT ROWID`);

const MOST_WORDS = 6;
const wordsOf = (text: string) => folded(text).match(/[\p{L}\p{N}]+/gu) ?? [];

/** Takes over what has changed since somebody last searched, so that no domain has to remember to tell. */
function renew({ type, present, findable }: Kind): void {
  // The plus takes the column's type away, without which the index would not serve.
  const changed = sql(
    `SELECT p.id, p.rev FROM (${present}) AS p LEFT JOIN search_names AS s ON s.type = ? AND s.id = +p.id
     WHERE s.rev IS NOT p.rev`,
  ).all(type) as { id: Id | string; rev: number }[];
  for (const { id, rev } of changed) {
    const { names, code = null, community_id, ends = null } = findable(id as never);
    const words = names.flatMap((name) => wordsOf(name ?? '')).map((word) => ` ${word}`);
    sql('INSERT OR REPLACE INTO search_names VALUES (?, ?, ?, ?, ?, ?, ?)').run(
      type,
      id,
      rev,
      words.join(''),
      code,
      community_id,
      ends,
    );
  }
  sql(`DELETE FROM search_names WHERE type = ? AND id NOT IN (SELECT id FROM (${present}))`).run(type);
}

interface Wish {
  text: string;
  /** Its own come first. */
  community: Id | null;
  limit: number;
}

/** What the viewer may open and whose names hold all of these words; those that begin with them come first. */
export function find(kind: Kind, viewer: User, { text, community, limit }: Wish): SearchResultRecord[] {
  const words = wordsOf(text).slice(0, MOST_WORDS);
  if (!words.length) return [];
  renew(kind);
  const rows = sql(
    `SELECT s.id FROM search_names AS s, json_each(?1) AS word WHERE s.type = ?2
     GROUP BY s.id HAVING min(instr(words, word.value)) > 0 OR code = ?3
     ORDER BY community_id IS NOT ?4, min(instr(words, ' ' || word.value)) = 0,
       ends < ?5, abs(ends - ?5), words, s.id`,
  ).all(JSON.stringify(words), kind.type, normaliseCode(text), community, clock.now());
  const found: SearchResultRecord[] = [];
  for (const { id } of rows) {
    if (found.length === limit) break;
    const result = kind.result(id as never, viewer);
    if (result) found.push(result);
  }
  return found;
}
