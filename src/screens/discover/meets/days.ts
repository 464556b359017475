import i18n from '~/common/i18n';
import { getMoment, type ZonedTime } from '~/common/time';
import { capitalize } from '~/common/utilities';
import { type DateRange, remainingRange, startOfCalendarDay } from '~/stores/filters';

/** The start times that a request covers, in the community's zone. `to` is excluded, and always a midnight. */
export interface TimeWindow {
  from: ZonedTime;
  to: ZonedTime;
  /** All that is planned is loaded, so the list ends with the last meet. */
  isComplete?: boolean;
}

interface Timed {
  id: number;
  startDateTime: number;
  ownStartDateTime: number;
  endDateTime: number;
}

export type MeetRow<Meet> =
  | { type: 'day'; key: string; title: string; isToday: boolean }
  /** Only the first meet of a start time shows it. */
  | { type: 'meet'; key: string; meet: Meet; time: string | null };

const FIRST_PAGE_DAYS = 3;
const PAGE_DAYS = 2;
const YEAR_DAYS = 365;

/** A meet can still be joined shortly after its start. */
const earliestStart = (now: ZonedTime) => now.subtract(1, 'hour');

/** By the calendar: a day may have 23 or 25 hours. */
const midnightAfter = (time: ZonedTime, days: number) => time.add(days, 'day').startOf('day');

function windowFrom(from: ZonedTime, days: number, range: DateRange | null): TimeWindow {
  const to = midnightAfter(from, days);
  const end = range && midnightAfter(startOfCalendarDay(range.to, from.zone), 1);
  return { from, to: end?.isBefore(to) ? end : to };
}

export function firstWindow(now: ZonedTime, filter: DateRange | null): TimeWindow {
  const range = remainingRange(filter, now);
  const chosen = range && startOfCalendarDay(range.from, now.zone);
  return windowFrom(
    chosen?.isAfter(earliestStart(now)) ? chosen : earliestStart(now),
    FIRST_PAGE_DAYS,
    range,
  );
}

/** Null at the end of the date filter. */
export function nextWindow(loaded: TimeWindow, now: ZonedTime, filter: DateRange | null): TimeWindow | null {
  if (loaded.isComplete) return null;
  const next = windowFrom(loaded.to, PAGE_DAYS, remainingRange(filter, now));
  return next.to.isAfter(next.from) ? next : null;
}

/** The year ahead, or the rest of the date filter. */
export const lastWindow = ({ from }: TimeWindow, now: ZonedTime, filter: DateRange | null): TimeWindow => ({
  ...windowFrom(from, YEAR_DAYS, remainingRange(filter, now)),
  isComplete: true,
});

/** The first days are always listed. */
function listedEnd({ from, to, isComplete }: TimeWindow, last: Timed | undefined): ZonedTime {
  if (!isComplete) return to;
  const first = midnightAfter(from, FIRST_PAGE_DAYS);
  const end = last && midnightAfter(getMoment(last.startDateTime * 1000, from.zone), 1);
  const listed = end?.isAfter(first) ? end : first;
  return listed.isBefore(to) ? listed : to;
}

/** A heading for each day of the window, followed by that day's meets in order of their start. */
export function rowsOf<Meet extends Timed>(
  meets: readonly Meet[],
  window: TimeWindow,
  now: ZonedTime,
): MeetRow<Meet>[] {
  const earliest = earliestStart(now).unix();
  const current = meets
    .filter(({ startDateTime, endDateTime }) => startDateTime > earliest && endDateTime > now.unix())
    .sort((a, b) => a.ownStartDateTime - b.ownStartDateTime);
  const rows: MeetRow<Meet>[] = [];
  const to = listedEnd(window, current.at(-1));
  for (let day = window.from.startOf('day'); day.isBefore(to); day = midnightAfter(day, 1)) {
    const [start, end] = [day.unix(), midnightAfter(day, 1).unix()];
    const ofDay = current.filter(({ startDateTime }) => startDateTime >= start && startDateTime < end);
    const isPast = end <= now.unix();
    if (isPast && !ofDay.length) continue;
    const isToday = !isPast && start <= now.unix();
    const title = isToday
      ? i18n.s('datetime:today')
      : isPast
        ? i18n.s('datetime:yesterday')
        : capitalize(day.format(i18n.s('datetime:day_format')));
    rows.push({ type: 'day', key: `day ${start}`, title, isToday });
    let previous = '';
    for (const meet of ofDay) {
      const time = getMoment(meet.ownStartDateTime * 1000, now.zone).format(i18n.s('datetime:time_format'));
      rows.push({ type: 'meet', key: `meet ${meet.id}`, meet, time: time === previous ? null : time });
      previous = time;
    }
  }
  return rows;
}
