/**
 * How domains speak to each other where an import would run in a circle.
 *
 * A question is asked by one domain and answered by another:
 *   players:  export const clubsOf = question<[userId: number], Club[]>(() => []);
 *   clubs:    clubsOf.answeredBy((userId) => …);
 */
export function question<Asked extends unknown[], Answer>(untilAnswered: (...asked: Asked) => Answer) {
  let answer = untilAnswered;
  return Object.assign((...asked: Asked) => answer(...asked), {
    answeredBy(by: typeof untilAnswered): void {
      answer = by;
    },
  });
}

/**
 * News is told by one domain and heard by any, within the same transaction:
 *   users:  export const accountDeleted = news<[userId: number]>();   accountDeleted.tell(5);
 *   clubs:  accountDeleted.hear((userId) => …);
 */
export function news<Told extends unknown[]>() {
  const listeners: ((...told: Told) => void)[] = [];
  return {
    tell(...told: Told): void {
      for (const listener of listeners) listener(...told);
    },
    hear(listener: (...told: Told) => void): void {
      listeners.push(listener);
    },
  };
}
