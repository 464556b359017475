import i18n from '~/common/i18n';
import { DateLocales } from '~/texts';
import { formatWallClock } from './format';
import { spanFromNow } from './spans';
import { fromWallClock, type WallClock, wallClock } from './wallClock';

const EXACT = { second: 1000, minute: 60_000, hour: 3_600_000 };
const DAY = 86_400_000;

type ExactUnit = keyof typeof EXACT;
type CalendarUnit = 'day' | 'week' | 'month' | 'year';
export type TimeUnit = ExactUnit | CalendarUnit;

/** A timestamp in milliseconds, or anything that converts to one. */
export type Instant = number | Date | ZonedTime;

/**
 * An immutable date and time in a time zone. Minutes and hours are exact durations; adding days, weeks,
 * months or years keeps the time of day, even across a daylight saving change. Weeks begin on Monday.
 */
export class ZonedTime {
  readonly zone: string | undefined;
  private readonly instant: number;
  private readonly clock: WallClock;

  constructor(instant: Instant, zone?: string) {
    this.instant = Number(instant);
    this.zone = zone;
    this.clock = wallClock(this.instant, zone);
  }

  valueOf(): number {
    return this.instant;
  }
  unix(): number {
    return Math.floor(this.instant / 1000);
  }
  toDate(): Date {
    return new Date(this.instant);
  }
  /** What the clocks of the zone show, in milliseconds: sorts and groups times of several zones. */
  wallTime(): number {
    return this.clock.getTime();
  }
  tz(zone?: string): ZonedTime {
    return new ZonedTime(this.instant, zone);
  }

  year(): number {
    return this.clock.getUTCFullYear();
  }
  /** From 1 for Monday to 7 for Sunday. */
  isoWeekday(): number {
    return this.clock.getUTCDay() || 7;
  }
  /** Wall-clock seconds since midnight, as used by schedules and tee times. */
  timeOfDay(): number {
    return Math.floor((this.clock.getTime() - startOfDay(this.clock).getTime()) / 1000);
  }

  /** The given weekday of the same week. */
  onIsoWeekday(weekday: number): ZonedTime {
    return this.add(weekday - this.isoWeekday(), 'day');
  }
  /** The given time on the same day. */
  atTimeOfDay(seconds: number): ZonedTime {
    return this.at(new Date(startOfDay(this.clock).getTime() + seconds * 1000));
  }

  add(count: number, unit: TimeUnit): ZonedTime {
    if (isExact(unit)) return new ZonedTime(this.instant + count * EXACT[unit], this.zone);
    const clock = new Date(this.clock);
    if (unit === 'day' || unit === 'week') {
      clock.setUTCDate(clock.getUTCDate() + count * (unit === 'week' ? 7 : 1));
    } else {
      const day = clock.getUTCDate();
      clock.setUTCMonth(clock.getUTCMonth() + count * (unit === 'year' ? 12 : 1));
      // A month after January 31 is the last of February, not a day in March.
      if (clock.getUTCDate() !== day) clock.setUTCDate(0);
    }
    return this.at(clock);
  }
  subtract(count: number, unit: TimeUnit): ZonedTime {
    return this.add(-count, unit);
  }

  startOf(unit: TimeUnit): ZonedTime {
    if (isExact(unit)) {
      const past = ((this.clock.getTime() % EXACT[unit]) + EXACT[unit]) % EXACT[unit];
      return new ZonedTime(this.instant - past, this.zone);
    }
    const clock = startOfDay(this.clock);
    if (unit === 'week') clock.setUTCDate(clock.getUTCDate() + 1 - this.isoWeekday());
    if (unit === 'month' || unit === 'year') clock.setUTCDate(1);
    if (unit === 'year') clock.setUTCMonth(0);
    return this.at(clock);
  }
  endOf(unit: TimeUnit): ZonedTime {
    return new ZonedTime(this.startOf(unit).add(1, unit).instant - 1, this.zone);
  }

  /** Whole units since another instant, truncated toward zero. */
  diff(other: Instant, unit: ExactUnit | 'day' | 'week'): number {
    if (isExact(unit)) return Math.trunc((this.instant - Number(other)) / EXACT[unit]);
    const between = this.clock.getTime() - wallClock(Number(other), this.zone).getTime();
    return Math.trunc(between / (unit === 'week' ? 7 * DAY : DAY));
  }

  /** With a unit, compares whole days, weeks and so on, in this time zone. */
  isBefore(other: Instant = Date.now(), unit?: TimeUnit): boolean {
    return this.compare(other, unit) < 0;
  }
  isAfter(other: Instant = Date.now(), unit?: TimeUnit): boolean {
    return this.compare(other, unit) > 0;
  }
  isSame(other: Instant, unit?: TimeUnit): boolean {
    return this.compare(other, unit) === 0;
  }

  /** Takes a pattern like those in the "datetime:" texts. An invalid time gives an empty string. */
  format(pattern: string, language = i18n.language): string {
    if (Number.isNaN(this.clock.getTime())) return '';
    return formatWallClock(this.clock, pattern, DateLocales[language]);
  }
  /** "5 minutes ago", "in 2 days". */
  fromNow(): string {
    return spanFromNow(this.instant);
  }

  private compare(other: Instant, unit?: TimeUnit): number {
    if (!unit) return this.instant - Number(other);
    return this.startOf(unit).instant - new ZonedTime(other, this.zone).startOf(unit).instant;
  }
  private at(clock: WallClock): ZonedTime {
    return new ZonedTime(fromWallClock(clock, this.zone), this.zone);
  }
}

function isExact(unit: TimeUnit): unit is ExactUnit {
  return unit in EXACT;
}

function startOfDay(clock: WallClock): WallClock {
  return new Date(Date.UTC(clock.getUTCFullYear(), clock.getUTCMonth(), clock.getUTCDate()));
}
