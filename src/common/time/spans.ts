import i18n from '~/common/i18n';
import { DateLocales, type SpanWords } from '~/texts';
import { clock } from './clock';

const MINUTE = 60;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;
/** One twelfth of an average year. */
const MONTH = (365.2425 / 12) * DAY;

/**
 * Uses the smallest unit whose threshold the duration stays under: 44 minutes, then an hour, then 2 hours.
 */
function spanWords(milliseconds: number, words: SpanWords): string {
  const seconds = Math.abs(milliseconds) / 1000;
  const count = (unit: number) => Math.round(seconds / unit);
  const say = (text: string, number: number) => text.replace('%d', String(number));

  if (count(1) < 45) return words.seconds;
  if (count(MINUTE) < 2) return words.minute;
  if (count(MINUTE) < 45) return say(words.minutes, count(MINUTE));
  if (count(HOUR) < 2) return words.hour;
  if (count(HOUR) < 22) return say(words.hours, count(HOUR));
  if (count(DAY) < 2) return words.day;
  if (count(DAY) < 26) return say(words.days, count(DAY));
  if (count(MONTH) < 2) return words.month;
  if (count(MONTH) < 11) return say(words.months, count(MONTH));
  if (count(12 * MONTH) < 2) return words.year;
  return say(words.years, count(12 * MONTH));
}

/** "5 minutes" */
export function spanInWords(milliseconds: number): string {
  return spanWords(milliseconds, DateLocales[i18n.language].span);
}

/** "5m", for a badge beside a picture. */
export function shortSpan(milliseconds: number): string {
  return spanWords(milliseconds, DateLocales[i18n.language].shortSpan);
}

/** "5 minutes ago", "in 2 days" */
export function spanFromNow(instant: number): string {
  return clock.follow(() => {
    const ahead = instant - Date.now();
    const words = DateLocales[i18n.language];
    // Allows for clock skew: something just created must read as past even if the server's clock is ahead.
    return (ahead > MINUTE * 1000 ? words.future : words.past).replace('%s', spanInWords(ahead));
  });
}
