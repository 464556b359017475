import { hash } from 'node:crypto';
import { clock } from '../core/clock.ts';
import { afterCommit, forgetWithDatabase } from '../core/data/db.ts';
import { clubs, type Club } from './clubs.ts';

/** One scope of a club's response. The client keeps its cached copy while the hash is unchanged. */
export interface Part<T> {
  value: T;
  hash: string;
}

interface Kept extends Part<unknown> {
  rev: number;
  until: number;
}

const MOST = 1000;
const kept = new Map<string, Kept>();
forgetWithDatabase(() => kept.clear());

export const digest = (value: unknown) => hash('sha1', JSON.stringify(value)).slice(0, 32);

export const part = <T>(value: T): Part<T> => ({ value, hash: digest(value) });

/**
 * Caches a part that is the same for all viewers of `variant` until the club changes, because a club may have
 * thousands of members. `until` is an expiry time for data that changes without a write to the club.
 */
export function sharedPart<T>(club: Club, variant: string, make: () => T, until = Infinity): Part<T> {
  const key = `${club.id} ${variant}`;
  const rev = clubs.rev(club.id);
  const held = kept.get(key);
  if (held?.rev === rev && clock.now() < held.until) return held as Part<T> & Kept;
  const made = { ...part(make()), rev, until };
  // Cache only after the commit: after a rollback, a different change would reuse the same `rev`.
  afterCommit(() => keep(key, made));
  return made;
}

function keep(key: string, made: Kept): void {
  kept.delete(key);
  if (kept.size >= MOST) kept.delete(kept.keys().next().value!);
  kept.set(key, made);
}
