import { fileCache } from '~/platform/file-cache';

export { isIphoneX } from '../scaling';
export {
  convertDaysWeeksString,
  formatDateFromUnix,
  formatUTCTimestamp,
  formatUTCTimestampCalendar,
  getCurrentTimestamp,
  getMoment,
  longActiveTime,
  shortActiveTime,
} from '../time';
export * from './addresses';
export { generateTimeUUID, generateUUID, generateZumaroIdStr } from './identifiers';
export * from './numbers';
export * from './text';

export const uriToBase64 = fileCache.readBase64;

export const timeout = (milliseconds: number) =>
  new Promise<void>((resolve) => setTimeout(resolve, milliseconds));
