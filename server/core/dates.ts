import type { Language, Seconds } from '../../contract/index.ts';

type Part = 'weekday' | 'day' | 'month' | 'year' | 'hour' | 'minute' | 'dayPeriod';

const clocks = new Map<string, Intl.DateTimeFormat>();

function partsOf(instant: Seconds, zone: string, language: Language): Record<Part, string> {
  const key = `${language} ${zone}`;
  let clock = clocks.get(key);
  if (!clock) {
    clock = new Intl.DateTimeFormat(language === 'vi' ? 'vi-VN' : 'en-US', {
      timeZone: zone,
      weekday: 'short',
      day: 'numeric',
      month: language === 'vi' ? 'numeric' : 'short',
      year: 'numeric',
      hour: language === 'vi' ? '2-digit' : 'numeric',
      minute: '2-digit',
      hourCycle: language === 'vi' ? 'h23' : 'h12',
    });
    clocks.set(key, clock);
  }
  const parts = clock.formatToParts(instant * 1000).map(({ type, value }) => [type, value]);
  return Object.fromEntries(parts) as Record<Part, string>;
}

const dayIn = ({ weekday, day, month }: Record<Part, string>, language: Language) =>
  language === 'vi' ? `${weekday.replace('Thứ ', 'T')}, ${day}/${month}` : `${weekday}, ${day} ${month}`;

/** In the given time zone and the app's format: "Tue, 9 Mar" and "T3, 9/3". */
export const dayText = (instant: Seconds, zone: string, language: Language): string =>
  dayIn(partsOf(instant, zone, language), language);

/** "Tue, 9 Mar, 6:30 PM" and "18:30 T3, 9/3" */
export function timeText(instant: Seconds, zone: string, language: Language): string {
  const parts = partsOf(instant, zone, language);
  const { hour, minute, dayPeriod } = parts;
  const day = dayIn(parts, language);
  return language === 'vi' ? `${hour}:${minute} ${day}` : `${day}, ${hour}:${minute} ${dayPeriod}`;
}
