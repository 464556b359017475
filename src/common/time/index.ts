export { longActiveTime, shortActiveTime } from './activeTime';
export { clock } from './clock';
export {
  convertDaysWeeksString,
  formatDateFromUnix,
  formatPast,
  formatUTCTimestamp,
  formatUTCTimestampCalendar,
  getCurrentTimestamp,
  getMoment,
  isToday,
  patternWithYear,
} from './moments';
export { shortSpan, spanInWords } from './spans';
export { ZonedTime } from './ZonedTime';
