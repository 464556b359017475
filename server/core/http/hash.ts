import { hash } from 'node:crypto';
import { clock } from '../clock.ts';
import { sql } from '../data/db.ts';
import type { User } from '../data/users.ts';

type Id = number | string;
type Hashed<R> = R & { hash: string };

/** Times of presence change by the minute and are fetched apart. */
const withoutPresence = (key: string, value: unknown) => (key === 'last_seen' ? undefined : value);

/**
 * "Your copy equals what you would get now": eight digits for the object, so that a bare hash also says what the
 * phone holds, and 24 over the viewer, the scopes and the reply. `kind` is the collection's name.
 */
export function hashOf(
  kind: string,
  id: Id,
  viewer: User | null,
  scopes: readonly string[],
  reply: object,
): string {
  const { num } = sql('SELECT num FROM objects WHERE kind = ? AND id = ?').get(kind, id) as { num: number };
  const seen = JSON.stringify([viewer?.id ?? 0, scopes.toSorted(), reply], withoutPresence);
  return num.toString(16).padStart(8, '0') + hash('sha1', seen).slice(0, 24);
}

export function withHash<R extends object>(
  kind: string,
  id: Id,
  viewer: User,
  scopes: readonly string[],
  reply: R,
): Hashed<R> {
  return { ...reply, hash: hashOf(kind, id, viewer, scopes, reply) };
}

/** What the phone holds, by the hashes it sent: object id -> hash. */
function heldObjects(
  kind: string,
  hashes: readonly string[],
): Map<Id, { hash: string; deleted_at: number | null }> {
  const held = new Map<Id, { hash: string; deleted_at: number | null }>();
  for (const hash of hashes) {
    if (!/^[0-9a-f]{32}$/.test(hash)) continue;
    const row = sql('SELECT id, deleted_at FROM objects WHERE num = ? AND kind = ?').get(
      parseInt(hash.slice(0, 8), 16),
      kind,
    ) as { id: Id; deleted_at: number | null } | undefined;
    if (row) held.set(row.id, { hash, deleted_at: row.deleted_at });
  }
  return held;
}

interface Gone {
  id: Id;
  deleted_at: number;
}

/**
 * A list for a phone that holds a part of it already. Unchanged objects are left out. Every object that a hash names
 * gets an answer, whatever the list's filter: `record` gives null for one that is gone or closed to the viewer.
 */
export function changedOnly<R extends { hash: string }>(
  kind: string,
  hashes: readonly string[],
  ids: Iterable<Id>,
  record: (id: never) => R | null,
): (R | Gone)[] {
  const held = heldObjects(kind, hashes);
  return [...new Set([...ids, ...held.keys()])].flatMap((id): (R | Gone)[] => {
    const before = held.get(id);
    const present = record(id as never);
    if (!present) return before ? [{ id, deleted_at: before.deleted_at ?? clock.now() }] : [];
    return present.hash === before?.hash ? [] : [present];
  });
}
