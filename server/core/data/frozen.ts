/** A stored document as it is read: nobody changes it in place. */
export type Frozen<T> = T extends object ? { readonly [K in keyof T]: Frozen<T[K]> } : T;

/** Frozen lists take several times as long to search and to write as JSON, so that only tests have them. */
const freezesLists = process.env.NODE_ENV === 'test';

/** Each part turned, and without what JSON would leave out. `own` is nobody else's yet. */
function turned<T extends object>(own: T, turn: <P>(part: P) => P): T {
  // With `for … in` the engine gives up its optimised code again and again, and compiles it anew each time.
  for (const key of Object.keys(own) as (keyof T)[]) {
    const part = own[key];
    if (part === undefined) delete own[key];
    else if (typeof part === 'object' && part) own[key] = turn(part);
  }
  return own;
}

/** Takes an object that nobody else holds, for good. */
export const sealed = <T extends object>(own: T): Frozen<T> =>
  Object.freeze(turned(own, kept as <P>(part: P) => P)) as Frozen<T>;

/** Nobody holds or changes this copy. Objects that are frozen came out of another document, and both share them. */
function kept<T>(value: T): Frozen<T> {
  if (typeof value !== 'object' || !value) return value as Frozen<T>;
  if (Array.isArray(value)) {
    const list = value.map(kept);
    return (freezesLists ? Object.freeze(list) : list) as Frozen<T>;
  }
  return (Object.isFrozen(value) ? value : sealed({ ...value })) as Frozen<T>;
}

/** A copy to change. */
export function thawed<T>(value: Frozen<T>): T {
  if (typeof value !== 'object' || !value) return value as T;
  if (Array.isArray(value)) return value.map(thawed) as T;
  return turned({ ...value }, thawed as <P>(part: P) => P) as T;
}
