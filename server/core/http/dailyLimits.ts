import { clock } from '../clock.ts';
import { forgetWithDatabase } from '../data/db.ts';
import { conflict } from './errors.ts';

const DAY = 86400;

/** Counts by key within a day. Returns false, and counts nothing, if that would exceed `most`. */
export function dailyCounter<Key>(most: number) {
  let today = 0;
  const counts = new Map<Key, number>();
  forgetWithDatabase(() => counts.clear());
  return (key: Key, more = 1): boolean => {
    const day = Math.floor(clock.now() / DAY);
    if (today !== day) counts.clear();
    today = day;
    const count = (counts.get(key) ?? 0) + more;
    if (count > most) return false;
    counts.set(key, count);
    return true;
  };
}

const addBytes = dailyCounter<number>(1_000_000_000);

/** Counts what a user sends or stores. Nobody may fill the disk. */
export function countBytes(userId: number, bytes: number): void {
  if (!addBytes(userId, bytes)) throw conflict('too_many_created');
}

export const MOST_CREATED = 2000;
const addCreation = dailyCounter<number>(MOST_CREATED);

/** Counts what a user creates for others to find in lists. A series of meets counts once. */
export function countCreation(userId: number): void {
  if (!addCreation(userId)) throw conflict('too_many_created');
}
