import { getCurrentTimestamp } from '~/common/time';
import type { Meet } from '~/stores/meets';

const MINUTES = 120;

/** True from two hours before the start onwards. */
export function startsSoon({ startDateTime, states }: Pick<Meet, 'startDateTime' | 'states'>): boolean {
  const now = Math.max(getCurrentTimestamp(), states.app.currentTimestamp);
  return Math.trunc((startDateTime - now) / 60) <= MINUTES;
}
