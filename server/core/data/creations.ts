import { MOST_CREATED } from '../../../contract/index.ts';
import { clock } from '../clock.ts';
import { conflict } from '../http/errors.ts';
import { links } from './links.ts';

const DAY = 86400;

/** Records that a user has created something that others find in lists. Throws if it is too much for a day. */
export function recordCreation(userId: number, kind: keyof typeof MOST_CREATED, id: number | string): void {
  const created = `created ${kind}`;
  if (links.of(userId, created, { min: clock.now() - DAY }).length >= MOST_CREATED[kind])
    throw conflict('too_many_created');
  links.set(userId, created, id, 1, clock.now());
}
