import { conflict } from './http/errors.ts';

interface Change<Status> {
  /** The status that the user saw. Requests of older apps don't say. */
  seen: Status | null;
  now: Status | null;
  wanted: Status | null;
}

/**
 * For a change of who is in, which are those with an `inside` status. A request can arrive late, when they have been
 * let in or have left since. Returns true if they are already where it puts them, and throws if it would undo that.
 */
export function isDoneSince<Status>(
  { seen, now, wanted }: Change<Status>,
  inside: readonly Status[],
  code = 'changed_since',
): boolean {
  const isIn = (status: Status | null) => status !== null && inside.includes(status);
  if (seen === null || isIn(seen) === isIn(now)) return false;
  if (isIn(wanted) !== isIn(now)) throw conflict(code);
  return true;
}
