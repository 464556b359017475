export { longActiveTime, shortActiveTime } from './activeTime';
export { clock } from './clock';
export {
  convertDaysWeeksString,
  formatDateFromUnix,
  formatUTCTimestamp,
  formatUTCTimestampCalendar,
  getCurrentTimestamp,
  getMoment,
  isToday,
} from './moments';
export { shortSpan, spanInWords } from './spans';
export { ZonedTime } from './ZonedTime';
