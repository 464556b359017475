import { timeout } from '~/common/utilities';

/** In milliseconds. Somebody may be waiting for the second of two updates. */
const INTERVAL = 300;

/**
 * For live updates, which arrive by the hundred after hours away. The first one loads its object immediately. Those that
 * follow within the interval wait for its end, and then each object is loaded once.
 */
export function throttleById<Id, Result>(load: (id: Id) => Promise<Result>): (id: Id) => Promise<Result> {
  const waiting = new Map<Id, Promise<Result>>();
  let interval = Promise.resolve();
  return (id) => {
    const next =
      waiting.get(id) ??
      interval.then(() => {
        // What changes from now on may be missing in the response, so the next update loads again.
        waiting.delete(id);
        interval = timeout(INTERVAL);
        return load(id);
      });
    waiting.set(id, next);
    return next;
  };
}
