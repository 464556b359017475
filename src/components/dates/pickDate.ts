import i18n from '~/common/i18n';
import stores from '~/stores';
import type { DateTimePickerOptions } from '~/stores/app';
import { DateTimeCard } from './DateTimeCard';

const TITLES = {
  datetime: 'common:select_datetime',
  time: 'common:select_time',
  date: 'common:select_date',
} as const;

/** Asks for a date, a time or both, in the given time zone. */
export function pickDate(options: DateTimePickerOptions): void {
  const title = options.title || i18n.s(TITLES[options.mode ?? 'datetime']);
  stores.services.app.ui.pickDate({ ...options, title }, DateTimeCard);
}
