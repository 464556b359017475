import { instantAt, offsetAt } from 'contract';
import { Logger } from '~/common/logging';

/** Timestamps further than this from 1970 are treated as invalid. */
const FURTHEST = 8e15;

/** A date whose UTC fields contain the local wall-clock time. */
export type WallClock = Date;

/** Defaults to the device's time zone. */
export function wallClock(instant: number, zone?: string): WallClock {
  if (!(Math.abs(instant) < FURTHEST)) return new Date(Number.NaN);
  if (isKnown(zone)) return new Date(instant + offsetAt(instant / 1000, zone) * 1000);
  return new Date(instant - new Date(instant).getTimezoneOffset() * 60_000);
}

/**
 * At a daylight saving change, a skipped time moves forward by the gap, and a repeated time resolves to its
 * first occurrence.
 */
export function fromWallClock(clock: WallClock, zone?: string): number {
  const year = clock.getUTCFullYear();
  const month = clock.getUTCMonth();
  const day = clock.getUTCDate();
  const timeOfDay = clock.getTime() - Date.UTC(year, month, day);
  if (!isKnown(zone)) return new Date(year, month, day, 0, 0, 0, timeOfDay).getTime();
  return Math.round(instantAt({ year, month: month + 1, day }, timeOfDay / 1000, zone) * 1000);
}

const known = new Map<string, boolean>();

/** Old phones don't know newer zone names. Falling back to the device's zone avoids a crash. */
function isKnown(zone: string | undefined): zone is string {
  if (!zone) return false;
  let answer = known.get(zone);
  if (answer === undefined) {
    answer = canTell(zone);
    known.set(zone, answer);
  }
  return answer;
}

function canTell(zone: string): boolean {
  try {
    offsetAt(0, zone);
    return true;
  } catch {
    Logger.warn('time', `This device does not know the time zone ${zone}`);
    return false;
  }
}
