export { FiltersServices } from './FiltersServices';
export { FiltersState } from './FiltersState';
export { Times } from 'contract';
export { calendarDayOf, type DateRange, remainingRange, startOfCalendarDay } from './dateRange';
