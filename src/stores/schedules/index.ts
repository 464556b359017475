export { SchedulesMQTT } from './SchedulesMQTT';
export { SchedulesServices } from './SchedulesServices';
export { SchedulesState } from './SchedulesState';
