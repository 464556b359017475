import { Logger } from '~/common/logging';

const MINUTE = 60_000;
/** Some twelve days. No zone changes its clocks twice in that time. */
const WINDOW = 2 ** 30;
/** What lies further from 1970 is no date, and the platform throws when asked for it. */
const FURTHEST = 8.64e15 - WINDOW;

type OffsetAt = (instant: number) => number;

const zones = new Map<string, OffsetAt>();

/** How far the clocks of a zone are ahead of UTC at an instant, in milliseconds. Without a zone, the device's. */
export function zoneOffset(instant: number, zone?: string): number {
  if (!zone || !(Math.abs(instant) < FURTHEST)) return deviceOffset(instant);
  let offsetAt = zones.get(zone);
  if (!offsetAt) {
    offsetAt = knownZone(zone);
    zones.set(zone, offsetAt);
  }
  return offsetAt(instant);
}

const deviceOffset: OffsetAt = (instant) => -new Date(instant).getTimezoneOffset() * MINUTE;

/** Old phones lack the names of younger zones: better the device's time than no page. */
function knownZone(zone: string): OffsetAt {
  try {
    return rememberOffsets(askPlatform(zone));
  } catch {
    Logger.warn('time', `This device does not know the time zone ${zone}`);
    return deviceOffset;
  }
}

function askPlatform(timeZone: string): OffsetAt {
  const clock = new Intl.DateTimeFormat('en-US', {
    timeZone,
    hourCycle: 'h23',
    year: 'numeric',
    month: 'numeric',
    day: 'numeric',
    hour: 'numeric',
    minute: 'numeric',
    second: 'numeric',
  });
  return (instant) => {
    const [month, day, year, hour, minute, second] = clock.format(instant).match(/\d+/g)!.map(Number);
    const shown = Date.UTC(year!, month! - 1, day, hour, minute, second);
    return shown - Math.floor(instant / 1000) * 1000;
  };
}

/**
 * Asking the platform takes up to a tenth of a millisecond on a phone, and lists ask for every row. So each
 * window of time is asked for at its ends; where these differ, the minute of the change is searched for.
 */
function rememberOffsets(offsetAt: OffsetAt): OffsetAt {
  const windows = new Map<number, { change: number; before: number; after: number }>();
  return (instant) => {
    const index = Math.floor(instant / WINDOW);
    let found = windows.get(index);
    if (!found) {
      let start = index * WINDOW;
      let end = start + WINDOW;
      const before = offsetAt(start);
      const after = offsetAt(end);
      while (before !== after && end - start > MINUTE) {
        const middle = Math.floor((start + end) / 2);
        if (offsetAt(middle) === before) start = middle;
        else end = middle;
      }
      // Clocks change on the full minute.
      found = { change: Math.floor(end / MINUTE) * MINUTE, before, after };
      windows.set(index, found);
    }
    return instant < found.change ? found.before : found.after;
  };
}
