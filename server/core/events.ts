/** Two ways for domains to depend on each other where a direct import would be circular. */

/**
 * A function that one domain declares and another implements:
 *   players:  export const clubsOf = hook<[userId: number], Club[]>(() => []);
 *   clubs:    clubsOf.implement((userId) => …);
 */
export function hook<Args extends unknown[], Result>(fallback: (...args: Args) => Result) {
  let current = fallback;
  return Object.assign((...args: Args) => current(...args), {
    implement(implementation: typeof fallback): void {
      current = implementation;
    },
  });
}

/**
 * A domain event. Listeners run synchronously, inside the emitter's transaction:
 *   users:  export const accountDeleted = event<[userId: number]>();   accountDeleted.emit(5);
 *   clubs:  accountDeleted.on((userId) => …);
 */
export function event<Args extends unknown[]>() {
  const listeners: ((...args: Args) => void)[] = [];
  return {
    emit(...args: Args): void {
      for (const listener of listeners) listener(...args);
    },
    on(listener: (...args: Args) => void): void {
      listeners.push(listener);
    },
  };
}
