export { longActiveTime, shortActiveTime } from './activeTime';
export {
  convertDaysWeeksString,
  formatDateFromUnix,
  formatUTCTimestamp,
  formatUTCTimestampCalendar,
  getCurrentTimestamp,
  getMoment,
} from './moments';
export { shortSpan, spanInWords } from './spans';
export { ZonedTime } from './ZonedTime';
