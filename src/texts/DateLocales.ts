/*
 * Holds the words for writing dates and time spans in each language of the app. It is data without
 * logic: the code that formats a date picks an entry by position or by unit, and fills in the
 * placeholders. `%d` stands for a count and `%s` for a finished span, so 3 hours ahead goes from
 * "%d hours" to "3 hours" and then to "in 3 hours".
 */
import type { Language } from 'contract';

/**
 * The singular forms and `seconds` hold no placeholder in either language, so a count given to
 * them would not appear.
 */
export interface SpanWords {
  seconds: string;
  minute: string;
  minutes: string;
  hour: string;
  hours: string;
  day: string;
  days: string;
  month: string;
  months: string;
  year: string;
  years: string;
}

export interface DateWords {
  /**
   * From January at index 0, so a month numbered from 1 must be lowered by one.
   */
  months: string[];
  monthsShort: string[];
  /** From Sunday, as the clock counts them. */
  weekdays: string[];
  /**
   * In the same order as `weekdays`: the three lists share one index.
   */
  weekdaysShort: string[];
  weekdaysMin: string[];
  meridiem: [am: string, pm: string];
  /** Around the words of a span: a moment ahead of now, and one behind it. */
  future: string;
  past: string;
  span: SpanWords;
  /** For a badge that holds three or four letters. */
  shortSpan: SpanWords;
}

/**
 * The type demands an entry for every `Language`, so adding a language fails to compile until its
 * words are here. Vietnamese numbers its months, so index 0 gives "tháng 1", and it counts
 * weekdays from Sunday, so Monday at index 1 is "T2".
 */
export const DateLocales: Record<Language, DateWords> = {
  en: {
    months: [
      'January',
      'February',
      'March',
      'April',
      'May',
      'June',
      'July',
      'August',
      'September',
      'October',
      'November',
      'December',
    ],
    monthsShort: ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'],
    weekdays: ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'],
    weekdaysShort: ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'],
    weekdaysMin: ['Su', 'Mo', 'Tu', 'We', 'Th', 'Fr', 'Sa'],
    meridiem: ['AM', 'PM'],
    future: 'in %s',
    past: '%s ago',
    span: {
      seconds: 'a few seconds',
      minute: 'a minute',
      minutes: '%d minutes',
      hour: 'an hour',
      hours: '%d hours',
      day: 'a day',
      days: '%d days',
      month: 'a month',
      months: '%d months',
      year: 'a year',
      years: '%d years',
    },
    shortSpan: {
      seconds: '1s',
      minute: '1m',
      minutes: '%dm',
      hour: '1h',
      hours: '%dh',
      day: '1d',
      days: '%dd',
      month: '1mo',
      months: '%dmo',
      year: '1y',
      years: '%dy',
    },
  },
  vi: {
    months: Array.from({ length: 12 }, (_, month) => `tháng ${month + 1}`),
    monthsShort: Array.from({ length: 12 }, (_, month) => `Th${month + 1}`),
    weekdays: ['chủ nhật', 'thứ hai', 'thứ ba', 'thứ tư', 'thứ năm', 'thứ sáu', 'thứ bảy'],
    weekdaysShort: ['CN', 'T2', 'T3', 'T4', 'T5', 'T6', 'T7'],
    weekdaysMin: ['CN', 'T2', 'T3', 'T4', 'T5', 'T6', 'T7'],
    meridiem: ['SA', 'CH'],
    future: 'trong %s',
    past: '%s trước',
    span: {
      seconds: 'vài giây',
      minute: 'một phút',
      minutes: '%d phút',
      hour: 'một giờ',
      hours: '%d giờ',
      day: 'một ngày',
      days: '%d ngày',
      month: 'một tháng',
      months: '%d tháng',
      year: 'một năm',
      years: '%d năm',
    },
    shortSpan: {
      seconds: '1s',
      minute: '1p',
      minutes: '%dp',
      hour: '1h',
      hours: '%dh',
      day: '1ng',
      days: '%dng',
      month: '1th',
      months: '%dth',
      year: '1n',
      years: '%dn',
    },
  },
};
