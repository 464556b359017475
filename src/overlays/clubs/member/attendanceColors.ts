import type { AttendanceStatus } from 'contract';
import { Colors } from '~/common/colors';

const { AQUA, BLUE, MEDIUMGRAY, RED, YELLOW } = Colors;

/** For a club member's past and coming activities. The words are the texts `meets:<status>`. */
export const attendanceColors: Record<AttendanceStatus, string> = {
  joining: AQUA,
  joined: AQUA,
  host: AQUA,
  hosting: AQUA,
  hosted: AQUA,
  maybe: YELLOW,
  waitlist: YELLOW,
  invited: YELLOW,
  requested: BLUE,
  cant_go: RED,
  no_show: MEDIUMGRAY,
};
