import { randomInt } from 'node:crypto';
import { isSlug, LONGEST_SLUG, slugKey, toId } from '../../../contract/index.ts';
import { conflict, invalid } from '../http/errors.ts';
import { sql, table } from './db.ts';
import { users } from './users.ts';

/** Players and clubs share one case-insensitive namespace. */
table(`CREATE TABLE IF NOT EXISTS slugs (
  slug TEXT PRIMARY KEY, kind TEXT NOT NULL, object_id INTEGER NOT NULL, UNIQUE (kind, object_id)) WITHOUT ROWID`);

/** The previous slug of each club stays its own, so that links and posters that show it never lead to another. */
table(`CREATE TABLE IF NOT EXISTS former_slugs (
  slug TEXT PRIMARY KEY, kind TEXT NOT NULL, object_id INTEGER NOT NULL, UNIQUE (kind, object_id)) WITHOUT ROWID`);

/** A handle or club with such a name would pass for the app itself. */
const RESERVED = new Set(
  `zumaro admin administrator official staff support help team security
  home discover inbox community stats account settings clubs meets competitions players coaches schedules
  login signup about charter community-standards faq privacy terms terms-of-service new-password`.split(
    /\s+/,
  ),
);

type Kind = 'user' | 'group';
const same = (slug: string) => slugKey(slug.normalize('NFC'));

/** After all names, a player's number: links to players have it where a block or a closed account hides the name. */
export function findSlug(slug: string): { kind: Kind; object_id: number } | null {
  const row = sql(`SELECT kind, object_id FROM slugs WHERE slug = ?1
    UNION ALL SELECT kind, object_id FROM former_slugs WHERE slug = ?1`).get(same(slug));
  if (row) return row as { kind: Kind; object_id: number };
  const player = users.get(toId(slug) ?? 0);
  return player ? { kind: 'user', object_id: player.id } : null;
}

/** Assigns the slug to the object, replacing its old one. `taken` is the error code if it is in use. */
export function takeSlug(slug: string, kind: Kind, object_id: number, taken: string): void {
  if (!isSlug(slug) || slug.length > LONGEST_SLUG) throw invalid();
  const holder = findSlug(slug);
  const isOwn = holder?.kind === kind && holder.object_id === object_id;
  if (!isOwn && (holder || RESERVED.has(same(slug))))
    throw kind === 'user' ? invalid(taken) : conflict(taken);
  if (kind === 'group')
    sql(`INSERT OR REPLACE INTO former_slugs SELECT * FROM slugs
      WHERE kind = ? AND object_id = ? AND slug <> ?`).run(kind, object_id, same(slug));
  sql('INSERT OR REPLACE INTO slugs VALUES (?, ?, ?)').run(same(slug), kind, object_id);
}

export function dropSlug(kind: Kind, object_id: number): void {
  for (const each of ['slugs', 'former_slugs'])
    sql(`DELETE FROM ${each} WHERE kind = ? AND object_id = ?`).run(kind, object_id);
}

/** Removes accents and case, so that "nguyen duc" matches "Nguyễn Đức". Phones type curly apostrophes: "O’Neill". */
export const folded = (text: string) =>
  text.normalize('NFD').replace(/\p{M}/gu, '').replace(/[đĐ]/g, 'd').replace(/[‘’]/g, "'").toLowerCase();

/** An unused slug derived from a name: "linh.tran", then "linh.tran2". Without a Latin letter, "player48213". */
export function freeSlug(name: string, kind: Kind): string {
  const words = folded(name).match(/[a-z0-9]+/g);
  const neutral = () => `${kind === 'user' ? 'player' : 'club'}${randomInt(10_000, 100_000)}`;
  const slug = words?.join(kind === 'user' ? '.' : '-').slice(0, 40) ?? neutral();
  for (let number = 1; ; number++) {
    const candidate = number === 1 ? slug : `${slug}${number}`;
    if (!findSlug(candidate) && !RESERVED.has(candidate)) return candidate;
  }
}
