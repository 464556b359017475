import { KUDOS_TIME } from 'contract';
import { getCurrentTimestamp } from '~/common/time';
import type { Meet } from '~/stores/meets';
import { hoursLeft } from './mayGiveKudos';

test.each([
  [72, 'ten minutes before the meet ends', 600],
  [1, 'ten minutes before the time is over', 600 - KUDOS_TIME],
])('%i hours are left for kudos %s', (hours, _, untilEnd) => {
  expect(hoursLeft({ endDateTime: getCurrentTimestamp() + untilEnd } as Meet)).toBe(hours);
});
