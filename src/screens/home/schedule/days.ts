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

type Activity = Pick<HomeActivityItem, 'key' | 'meet' | 'match'> & {
  start: number;
  zone: string | undefined;
  moment: ZonedTime | null;
  /** The local date and time, in milliseconds. Activities without one come first. */
  local: number;
};

export interface Day {
  key: string;
  label: string;
  isToday: boolean;
  items: HomeActivityItem[];
}

/** Days within this many hours are labelled by name only. */
const NEAR = 72;
const WEEK = 7;
const DAY = 86_400_000;

/** "Today", "Yesterday", "Saturday", "Last Friday" or "Wednesday, 30 December", in the activity's time zone. */
function nameOf(day: ZonedTime, today: ZonedTime): string {
  const daysAgo = today.startOf('day').diff(day.startOf('day'), 'day');
  if (daysAgo === 0) return i18n.s('datetime:today');
  if (daysAgo === 1) return i18n.s('datetime:yesterday');
  if (daysAgo > 0 && daysAgo < WEEK) return day.format(i18n.s('datetime:date_time.last_weekday'));
  const isNear = daysAgo < 0 && day.diff(today, 'hour') < NEAR;
  return day.format(i18n.s(isNear ? 'datetime:full_day_only' : 'datetime:day_format'));
}

/** By the clocks in each town, as the times are shown. */
const byLocalTime = (a: Activity, b: Activity) => a.local - b.local || a.start - b.start;

function activityOf(about: Pick<Activity, 'key' | 'meet' | 'match'>, start: number): Activity {
  const zone = (about.meet ?? about.match?.reference)?.community?.timezone;
  const moment = start ? getMoment(start * 1000, zone) : null;
  return { ...about, start, zone, moment, local: moment?.wallTime() ?? -Infinity };
}

/** Groups activities by day in their own time zones, earliest first. Those without a time come first. */
export function sortIntoDays(matches: readonly CompetitionMatch[], meets: readonly Meet[]): Day[] {
  const activities = [
    ...matches.map((match) => activityOf({ key: `match.${match.id}`, match }, match.startDateTime ?? 0)),
    ...meets.map((meet) => activityOf({ key: `meet.${meet.id}`, meet }, meet.ownStartDateTime)),
  ].sort(byLocalTime);
  const days = Map.groupBy(activities, ({ local }) => Math.floor(local / DAY));
  const named = [...days.values()].map((ofDay) => {
    const byZone = new Map(ofDay.map(({ zone, moment }) => [zone, moment]));
    return { ofDay, byZone, names: namesOf(byZone) };
  });
  const uses = named.flatMap(({ names }) => names);
  return named.map(({ ofDay, byZone, names: [name, ...others] }) => {
    const [{ moment }] = ofDay as [Activity];
    // Where it is today in one town and tomorrow in another, only a date is clear.
    const isClear = !others.length && uses.filter((used) => used === name).length === 1;
    const label = isClear || !moment ? name! : moment.format(i18n.s('datetime:day_format'));
    const isAnyToday = [...byZone.values()].some((one) => one !== null && isToday(one));
    const key = moment?.format('YYYY-MM-DD') ?? 'unscheduled';
    return { key, label: capitalize(label), isToday: isAnyToday, items: itemsOf(ofDay) };
  });
}

/** What the day is called in the towns of its activities. */
function namesOf(byZone: ReadonlyMap<string | undefined, ZonedTime | null>): string[] {
  const names = [...byZone].map(([zone, moment]) =>
    moment ? clock.follow(() => nameOf(moment, getMoment(zone))) : i18n.s('common:unscheduled'),
  );
  return [...new Set(names)];
}

function itemsOf(ofDay: readonly Activity[]): HomeActivityItem[] {
  return ofDay.map(({ key, meet, match, start, zone }, index) => {
    const above = ofDay[index - 1];
    const showsTime = start !== above?.start || zone !== above.zone;
    return { key, meet, match, showsTime, isFirst: index === 0 };
  });
}
