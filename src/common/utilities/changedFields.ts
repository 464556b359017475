import { compareStructural } from 'mobx';

/** The fields that differ, so that saving a form leaves alone what somebody else has changed meanwhile. */
export const changedFields = <Fields extends object>(
  now: Fields,
  before: Fields,
  isSame: (value: unknown, old: unknown) => boolean = compareStructural,
): Partial<Fields> =>
  Object.fromEntries(
    Object.entries(now).filter(([name, value]) => !isSame(value, before[name as keyof Fields])),
  ) as Partial<Fields>;
