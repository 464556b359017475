export { Schedule } from './Schedule';
export type { ScheduleMeetsQuery } from './ScheduleAPI';
export { ScheduleParticipant } from './ScheduleParticipant';
export { SchedulesMQTT } from './SchedulesMQTT';
export { SchedulesServices } from './SchedulesServices';
export { SchedulesState } from './SchedulesState';
