import i18n from '~/common/i18n';
import { clock } from './clock';
import { getCurrentTimestamp } from './moments';

/** Minutes in each unit, from the longest. A month counts 30 days and a year 12 of them. */
const UNITS = [
  { minutes: 518_400, short: 'common:time_yr', long: 'common:time_years_ago' },
  { minutes: 43_200, short: 'common:time_mo', long: 'common:time_months_ago' },
  { minutes: 10_080, short: 'common:time_w', long: 'common:time_weeks_ago' },
  { minutes: 1_440, short: 'common:time_d', long: 'common:time_days_ago' },
  { minutes: 60, short: 'common:time_h', long: 'common:time_hours_ago' },
];
const MINUTE = { minutes: 1, short: 'common:time_m', long: 'common:time_minutes_ago' };

function since(unixTime: number) {
  return clock.follow(() => {
    const minutes = Math.max(0, Math.floor((getCurrentTimestamp() - unixTime) / 60));
    const unit = UNITS.find((each) => minutes >= each.minutes) ?? MINUTE;
    return { isNow: minutes <= 1, unit, count: Math.floor(minutes / unit.minutes) };
  });
}

/** "5m" beside an avatar, or "active_now" to show a dot. The time is absent or 0 for a player never seen. */
export function shortActiveTime(unixTime?: number | null): string | null {
  if (!unixTime) return null;
  const { isNow, unit, count } = since(unixTime);
  return isNow ? 'active_now' : count + i18n.s(unit.short);
}

/** "5 minutes ago" */
export function longActiveTime(unixTime?: number | null): string | null {
  if (!unixTime) return null;
  const { unit, count } = since(unixTime);
  return count + i18n.s(count === 1 ? `${unit.long}.singular` : unit.long);
}
