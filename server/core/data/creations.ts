import { MOST_CREATED } from '../../../contract/index.ts';
import { clock } from '../clock.ts';
import { conflict } from '../http/errors.ts';
import type { DailyKind } from './linkKinds.ts';
import { links } from './links.ts';

const DAY = 86400;

export const countOfDay = (userId: number, kind: DailyKind): number =>
  links.countOf(userId, kind, clock.now() - DAY);

/** Deletes what the user has from earlier days. */
export function recordForDay(userId: number, kind: DailyKind, id: number | string): void {
  links.dropOlder(userId, kind, clock.now() - DAY);
  links.set(userId, kind, id, 1, clock.now());
}

/** Records that a user has created something that others find in lists. Throws if it is too much for a day. */
export function recordCreation(userId: number, kind: keyof typeof MOST_CREATED, id: number | string): void {
  if (countOfDay(userId, `created ${kind}`) >= MOST_CREATED[kind]) throw conflict('too_many_created');
  recordForDay(userId, `created ${kind}`, id);
}
