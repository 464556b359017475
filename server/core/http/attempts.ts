/*
 * Keeps the times of attempts per key in memory, in a window that slides with the clock; `check`
 * records nothing, so callers add an attempt with `count`.
 */
import { clock } from '../clock.ts';
import { forgetWithDatabase } from '../data/db.ts';
import { Refusal } from './errors.ts';

/** Counts attempts by key, such as a network address, and refuses more than `most` within `seconds`. */
export function attempts(most: number, seconds: number) {
  const times = new Map<string, number[]>();
  forgetWithDatabase(() => times.clear());
  // With 60 seconds, an attempt at 100 no longer counts at 160.
  const recent = (key: string) => (times.get(key) ?? []).filter((at) => at > clock.now() - seconds);

  return {
    check(key: string): void {
      if (recent(key).length >= most) throw new Refusal(429, 'too_many_attempts');
    },
    count(key: string): void {
      // Without this sweep, keys that never return would stay in the map.
      for (const held of times.keys()) if (!recent(held).length) times.delete(held);
      times.set(key, [...recent(key), clock.now()]);
    },
    takeBack: (key: string) => void times.set(key, recent(key).slice(0, -1)),
    forget: (key: string) => void times.delete(key),
  };
}
