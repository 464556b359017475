import type { Meet } from '~/stores/meets';

const MINUTES = 120;

/** True from two hours before the start onwards. */
export function startsSoon({ startDateTime, states }: Pick<Meet, 'startDateTime' | 'states'>): boolean {
  const now = states.app.now;
  return Math.trunc((startDateTime - now) / 60) <= MINUTES;
}
