export { asyncTime, time } from './decorators';
export { type PerformanceMark, PerformanceMarks } from './PerformanceMarks';
export { DEV_SORT_TYPES, type DevSortType, Timings } from './Timings';
