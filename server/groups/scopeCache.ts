import { hash } from 'node:crypto';
import { clock } from '../core/clock.ts';
import { afterCommit, forgetWithDatabase } from '../core/data/db.ts';
import { clubs, type Club } from './clubs.ts';

/** A part of a club's reply. While its hash is the same, the phone keeps what it holds. */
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
 * The same for everybody who asks for this variant, so it is made once for each change of the club and not at every
 * visit to home: a club may have thousands of members. `until` is for what changes by itself.
 */
export function sharedPart<T>(club: Club, variant: string, make: () => T, until = Infinity): Part<T> {
  const key = `${club.id} ${variant}`;
  const rev = clubs.rev(club.id);
  const held = kept.get(key);
  if (held?.rev === rev && clock.now() < held.until) return held as Part<T> & Kept;
  const made = { ...part(make()), rev, until };
  // What is undone takes its `rev` with it, and another change gets the same number.
  afterCommit(() => keep(key, made));
  return made;
}

function keep(key: string, made: Kept): void {
  kept.delete(key);
  if (kept.size >= MOST) kept.delete(kept.keys().next().value!);
  kept.set(key, made);
}
