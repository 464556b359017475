import type { ZonedTime } from '~/common/time';
import { MonthCalendar } from '~/components/dates/MonthCalendar';
import { calendarDayOf, type DateRange, startOfCalendarDay } from '~/stores/filters';

interface Props {
  range: DateRange | null;
  /** The earliest day that can be picked. The calendar is in its time zone. */
  minDate: ZonedTime;
  onSelect: (range: DateRange | null) => void;
}

/** The first tap picks a day, the second the other end, the third starts over. A tap on a lone day clears it. */
export function rangeAfterTap(range: DateRange | null, day: string): DateRange | null {
  if (!range || range.from !== range.to) return { from: day, to: day };
  if (day === range.from) return null;
  return day < range.from ? { from: day, to: range.from } : { from: range.from, to: day };
}

export const DateRangePicker = ({ range, minDate, onSelect }: Props) => (
  <MonthCalendar
    selected={range && startOfCalendarDay(range.from, minDate.zone)}
    rangeEnd={range && startOfCalendarDay(range.to, minDate.zone)}
    minDate={minDate}
    onSelect={(day) => onSelect(rangeAfterTap(range, calendarDayOf(day)))}
  />
);
