import type { Seconds } from '../wire/units.ts';

const MINUTE = 60;
/** Some twelve days. No zone changes its clocks twice in that time. */
const WINDOW = 2 ** 20;

interface Window {
  change: Seconds;
  before: number;
  after: number;
}

const zones = new Map<string, { clock: Intl.DateTimeFormat; windows: Map<number, Window> }>();

/**
 * Seconds by which the zone's clocks are ahead of universal time. An unknown zone is a RangeError.
 *
 * Asking the platform takes up to a tenth of a millisecond on a phone, and lists ask for every row. So each
 * window of time is asked for at its ends; where these differ, the minute of the change is searched for.
 */
export function offsetAt(instant: Seconds, zone: string): number {
  let known = zones.get(zone);
  if (!known) {
    known = { clock: clockOf(zone), windows: new Map() };
    zones.set(zone, known);
  }
  const index = Math.floor(instant / WINDOW);
  let window = known.windows.get(index);
  if (!window) {
    window = findChange(index * WINDOW, (index + 1) * WINDOW, known.clock);
    known.windows.set(index, window);
  }
  return instant < window.change ? window.before : window.after;
}

function findChange(start: Seconds, end: Seconds, clock: Intl.DateTimeFormat): Window {
  const before = readOffset(start, clock);
  const after = readOffset(end, clock);
  while (before !== after && end - start > MINUTE) {
    const middle = Math.floor((start + end) / 2);
    if (readOffset(middle, clock) === before) start = middle;
    else end = middle;
  }
  // Clocks change on the full minute.
  return { change: Math.floor(end / MINUTE) * MINUTE, before, after };
}

function readOffset(instant: Seconds, clock: Intl.DateTimeFormat): number {
  const shown = clock.format(instant * 1000);
  const [month, day, year, hour, minute, second] = shown.match(/\d+/g)!.map(Number) as ShownNumbers;
  // Some systems write midnight as 24 o'clock.
  return Date.UTC(year, month - 1, day, hour % 24, minute, second) / 1000 - instant;
}

type ShownNumbers = [month: number, day: number, year: number, hour: number, minute: number, second: number];

function clockOf(zone: string): Intl.DateTimeFormat {
  return new Intl.DateTimeFormat('en-US', {
    timeZone: zone,
    hour12: false,
    year: 'numeric',
    month: 'numeric',
    day: 'numeric',
    hour: 'numeric',
    minute: 'numeric',
    second: 'numeric',
  });
}
