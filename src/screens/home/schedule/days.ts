import i18n from '~/common/i18n';
import { clock, getMoment, isToday, type ZonedTime } from '~/common/time';
import { capitalize } from '~/common/utilities';
import type { CompetitionMatch } from '~/stores/competitions';
import type { Meet } from '~/stores/meets';

/** A row of the schedule: a meet or a match. */
export interface HomeActivityItem {
  key: string;
  meet?: Meet;
  match?: CompetitionMatch;
  /** False when the row above has the same start time. */
  showsTime: boolean;
  isFirst: boolean;
}

type Activity = Pick<HomeActivityItem, 'key' | 'meet' | 'match'> & { start: number };

export interface Day {
  key: string;
  label: string;
  isToday: boolean;
  items: HomeActivityItem[];
}

/** Days within this many hours are labelled by name only. */
const NEAR = 72;
const WEEK = 7;

const zoneOf = ({ meet, match }: Activity) => (meet ?? match?.reference)?.community?.timezone;

/** "Today", "Saturday", "Last Friday" or "Wednesday, 30 December", in the activity's time zone. */
function nameOf(day: ZonedTime, today: ZonedTime): string {
  const daysAgo = today.startOf('day').diff(day.startOf('day'), 'day');
  if (daysAgo === 0) return i18n.s('datetime:today');
  if (daysAgo > 0 && daysAgo < WEEK) return day.format(i18n.s('datetime:date_time.last_weekday'));
  const isNear = daysAgo < 0 && day.diff(today, 'hour') < NEAR;
  return day.format(i18n.s(isNear ? 'datetime:full_day_only' : 'datetime:day_format'));
}

/** Groups activities by day in their own time zones, earliest first. Those without a time come first. */
export function sortIntoDays(matches: readonly CompetitionMatch[], meets: readonly Meet[]): Day[] {
  const activities: Activity[] = [
    ...matches.map((match) => ({ key: `match.${match.id}`, match, start: match.startDateTime ?? 0 })),
    ...meets.map((meet) => ({ key: `meet.${meet.id}`, meet, start: meet.startDateTime })),
  ].sort((a, b) => a.start - b.start);

  const days = new Map<string, Day>();
  let above = '';
  for (const activity of activities) {
    const { start, meet, match } = activity;
    const zone = zoneOf(activity);
    const moment = start ? getMoment(start * 1000, zone) : null;
    const key = moment?.format('YYYY-MM-DD') ?? 'unscheduled';
    let day = days.get(key);
    if (!day) {
      const label = moment
        ? clock.follow(() => nameOf(moment, getMoment(zone)))
        : i18n.s('common:unscheduled');
      day = { key, label: capitalize(label), isToday: moment !== null && isToday(moment), items: [] };
      days.set(key, day);
      above = '';
    }
    const time = `${start} ${zone}`;
    day.items.push({ key: activity.key, meet, match, showsTime: time !== above, isFirst: !day.items.length });
    above = time;
  }
  return [...days.values()];
}
