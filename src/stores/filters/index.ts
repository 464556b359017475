export { FiltersServices } from './FiltersServices';
export { FiltersState } from './FiltersState';
export { calendarDayOf, type DateRange, remainingRange, startOfCalendarDay } from './dateRange';
