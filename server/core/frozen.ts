/** A stored document as it is read: nobody changes it in place. */
export type Frozen<T> = T extends object ? { readonly [K in keyof T]: Frozen<T[K]> } : T;

/** A copy with each part turned, and without what JSON would leave out. */
function copied<T extends object>(value: T, turned: <P>(part: P) => P): T {
  if (Array.isArray(value)) return value.map(turned) as T;
  const copy = { ...value };
  // With `for … in` the engine gives up its optimised code again and again, and compiles it anew each time.
  for (const key of Object.keys(value) as (keyof T)[]) {
    const part = value[key];
    if (part === undefined) delete copy[key];
    else if (typeof part === 'object' && part) copy[key] = turned(part);
  }
  return copy;
}

/** Nobody holds or changes this copy. Parts that are frozen came out of another document, and both share them. */
export const kept = <T>(value: T): Frozen<T> =>
  (typeof value !== 'object' || !value || Object.isFrozen(value)
    ? value
    : Object.freeze(copied(value, kept as <P>(part: P) => P))) as Frozen<T>;

/** A copy to change. */
export const thawed = <T>(value: Frozen<T>): T =>
  (typeof value === 'object' && value ? copied(value, thawed as <P>(part: P) => P) : value) as T;
