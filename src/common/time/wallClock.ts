import { zoneOffset } from './zoneOffset';

const DAY = 86_400_000;

/** A date whose UTC fields read what the clock on the wall shows. */
export type WallClock = Date;

export function wallClock(instant: number, zone?: string): WallClock {
  return new Date(instant + zoneOffset(instant, zone));
}

/**
 * The instant at which the clocks of a zone show this. A time that the clocks skip is taken as if they had
 * run on; of a time that they show twice, the first is meant.
 */
export function fromWallClock(clock: WallClock, zone?: string): number {
  const shown = clock.getTime();
  const before = zoneOffset(shown - DAY, zone);
  const after = zoneOffset(shown + DAY, zone);
  const first = shown - before;
  if (zoneOffset(first, zone) === before) return first;
  const second = shown - after;
  return zoneOffset(second, zone) === after ? second : first;
}
