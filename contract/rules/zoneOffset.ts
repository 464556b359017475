import type { Seconds } from '../wire/units.ts';

const MINUTE = 60;
/** About twelve days. No zone changes its offset twice within that time. */
const WINDOW = 2 ** 20;

interface Window {
  change: Seconds;
  before: number;
  after: number;
}

const zones = new Map<string, { clock: Intl.DateTimeFormat; windows: Map<number, Window> }>();

/**
 * The zone's UTC offset in seconds. Throws a RangeError for an unknown zone.
 *
 * An Intl lookup takes up to 0.1 ms on a phone, and lists need one per row. So offsets are cached per time
 * window: both ends are looked up and, if they differ, the minute of the transition is searched for.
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
  // Transitions happen on a whole minute.
  return { change: Math.floor(end / MINUTE) * MINUTE, before, after };
}

function readOffset(instant: Seconds, clock: Intl.DateTimeFormat): number {
  const shown = clock.format(instant * 1000);
  const [month, day, year, hour, minute, second] = shown.match(/\d+/g)!.map(Number) as ShownNumbers;
  // Some platforms format midnight as hour 24.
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
