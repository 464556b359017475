import { hash } from 'node:crypto';
import { clock } from '../clock.ts';
import { sql } from '../data/db.ts';
import type { User } from '../data/users.ts';
import { firstThatFit, type Weight } from './input.ts';

type Id = number | string;
type Hashed<R> = R & { hash: string };

/** Changes every minute and is fetched separately, so it is excluded from hashes. User text has escaped quotes. */
const PRESENCE = /"last_seen":[^,}]*/g;

/** The hex digits of an object's number, which is random, so that nobody can list objects with invented hashes. */
const NUMBER_LENGTH = 13;
const LENGTH = 32;

/**
 * A cache validator, like an ETag. It begins with the number of the object, so that a hash alone says what the client
 * has cached. The rest covers the viewer, scopes and response. `kind` is the collection's name.
 */
export function hashOf(
  kind: string,
  id: Id,
  viewer: User | null,
  scopes: readonly string[],
  reply: object,
): string {
  const { num } = sql('SELECT num FROM objects WHERE kind = ? AND id = ?').get(kind, id) as { num: number };
  const seen = JSON.stringify([viewer?.id ?? 0, scopes.toSorted(), reply]).replace(PRESENCE, '');
  return (num.toString(16).padStart(NUMBER_LENGTH, '0') + hash('sha1', seen)).slice(0, LENGTH);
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

/**
 * The objects that the client has cached, by id, resolved from the hashes that it sent. Hashes from before an upgrade or
 * the restoring of a backup may be unknown.
 */
function cachedObjects(kind: string, hashes: readonly string[]) {
  const held = new Map<Id, { hash: string; deleted_at: number | null }>();
  const unknown: UnknownHash[] = [];
  for (const hash of hashes) {
    if (!/^[0-9a-f]{32}$/.test(hash)) continue;
    const row = sql('SELECT id, deleted_at FROM objects WHERE num = ? AND kind = ?').get(
      parseInt(hash.slice(0, NUMBER_LENGTH), 16),
      kind,
    ) as { id: Id; deleted_at: number | null } | undefined;
    if (row) held.set(row.id, { hash, deleted_at: row.deleted_at });
    else unknown.push({ hash, deleted_at: clock.now() });
  }
  return { held, unknown };
}

interface Gone {
  id: Id;
  deleted_at: number;
}

/** Its object is probably gone. The client, which knows the id, asks for it. */
interface UnknownHash {
  hash: string;
  deleted_at: number;
}

/**
 * A list response that omits the objects that the client has cached unchanged. Every object named by a hash is checked,
 * whatever the list's filter, as far as they fit beside the list. `record` returns null if it is deleted or
 * inaccessible, which sends a tombstone.
 */
export function changedOnly<K extends Id, R extends { hash: string }>(
  kind: string,
  hashes: readonly string[],
  ids: Iterable<K>,
  record: (id: K) => R | null,
  weight?: Weight<K>,
): (R | Gone | UnknownHash)[] {
  const { held, unknown } = cachedObjects(kind, hashes);
  const all = [...new Set([...ids, ...(held.keys() as Iterable<K>)])];
  const changed = (weight ? firstThatFit(all, weight) : all).flatMap((id): (R | Gone)[] => {
    const before = held.get(id);
    const present = record(id);
    if (!present) return before ? [{ id, deleted_at: before.deleted_at ?? clock.now() }] : [];
    return present.hash === before?.hash ? [] : [present];
  });
  return [...changed, ...unknown];
}
