import { communitiesById, SearchReferenceType, type Id } from '../../contract/index.ts';
import { coaches } from '../coaches/index.ts';
import { afterCommit, forgetWithDatabase, sql, table } from '../core/data/db.ts';
import { folded } from '../core/data/slugs.ts';
import { users } from '../core/data/users.ts';
import { KINDS, type Kind } from './kinds.ts';

/** Every searchable name, without accents and case, with a space on both sides of each word. */
table(`CREATE TABLE IF NOT EXISTS search_names (
  num INTEGER PRIMARY KEY, type INTEGER NOT NULL, id NOT NULL, words TEXT NOT NULL, code TEXT,
  community_id INTEGER, ends INTEGER NOT NULL, UNIQUE (type, id))`);
table('CREATE INDEX IF NOT EXISTS search_names_code ON search_names (type, code)');
table('CREATE INDEX IF NOT EXISTS search_names_local ON search_names (type, community_id, ends, words, id)');
table('CREATE INDEX IF NOT EXISTS search_names_all ON search_names (type, ends, words, community_id, id)');
/**
 * Documents written since the last search. Deferring their indexing to the next search keeps writes cheap.
 */
table(
  'CREATE TABLE IF NOT EXISTS search_pending (type INTEGER NOT NULL, id NOT NULL, PRIMARY KEY (type, id)) WITHOUT ROWID',
);

/** The full-text index of a kind. Its row ids are those of `search_names`. */
export const trigramsOf = ({ type }: Kind) => `search_trigrams_${type}`;
export const wordsOf = (text: string): string[] => folded(text).match(/[\p{L}\p{N}]+/gu) ?? [];

const NEVER_ENDS = Number.MAX_SAFE_INTEGER;
const markPending = (type: number, id: Id | string) =>
  void sql('INSERT OR IGNORE INTO search_pending VALUES (?, ?)').run(type, id);

for (const kind of KINDS) {
  table(
    `CREATE VIRTUAL TABLE IF NOT EXISTS ${trigramsOf(kind)} USING fts5(words, tokenize = 'trigram case_sensitive 1')`,
  );
  kind.source?.watch((id) => markPending(kind.type, id));
}

// Coaches are found by the user's name and community.
users.watch((user_id, user, before) => {
  const isSame =
    user?.name === before?.name &&
    user?.username === before?.username &&
    user?.active_community_id === before?.active_community_id;
  if (before && !isSame)
    for (const { id } of coaches.where({ user_id })) markPending(SearchReferenceType.Coach, id);
});

function reindex(kind: Kind, id: Id | string): void {
  const old = sql('DELETE FROM search_names WHERE type = ? AND id = ? RETURNING num').get(kind.type, id);
  if (old) sql(`DELETE FROM ${trigramsOf(kind)} WHERE rowid = ?`).run(BigInt(old.num as number));
  if (kind.source && !kind.source.get(id as never)) return;
  const { names, code = null, community_id, ends = NEVER_ENDS } = kind.findable(id as never);
  const words = ` ${names.flatMap((name) => wordsOf(name ?? '')).join(' ')} `;
  const { lastInsertRowid } = sql('INSERT INTO search_names VALUES (NULL, ?, ?, ?, ?, ?, ?)').run(
    kind.type,
    id,
    words,
    code,
    community_id,
    ends,
  );
  sql(`INSERT INTO ${trigramsOf(kind)} (rowid, words) VALUES (?, ?)`).run(BigInt(lastInsertRowid), words);
}

/** The catalogue of communities changes with the code, so each start indexes it anew. */
let areCommunitiesIndexed = false;
forgetWithDatabase(() => (areCommunitiesIndexed = false));

export function updateIndex(kind: Kind): void {
  if (!kind.source && !areCommunitiesIndexed) {
    for (const id of communitiesById.keys()) reindex(kind, id);
    afterCommit(() => (areCommunitiesIndexed = true));
  }
  const pending = sql('SELECT id FROM search_pending WHERE type = ?').all(kind.type);
  for (const { id } of pending) reindex(kind, id as Id | string);
  if (pending.length) sql('DELETE FROM search_pending WHERE type = ?').run(kind.type);
}
