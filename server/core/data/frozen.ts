/** A deeply read-only stored document. */
export type Frozen<T> = T extends object ? { readonly [K in keyof T]: Frozen<T[K]> } : T;

/** Frozen arrays are several times slower to search and serialise, so they are frozen only in tests. */
const freezesLists = process.env.NODE_ENV === 'test';

/** Applies `transform` to each nested object and drops undefined values, as JSON would. Mutates `own`. */
function mapNested<T extends object>(own: T, transform: <P>(part: P) => P): T {
  // `for … in` makes the engine deoptimise and recompile this function repeatedly.
  for (const key of Object.keys(own) as (keyof T)[]) {
    const part = own[key];
    if (part === undefined) delete own[key];
    else if (typeof part === 'object' && part) own[key] = transform(part);
  }
  return own;
}

/** Deep-freezes the object in place. The caller must be its only owner. */
export const deepFreeze = <T extends object>(own: T): Frozen<T> =>
  Object.freeze(mapNested(own, frozenCopy as <P>(part: P) => P)) as Frozen<T>;

/** Returns a deep-frozen copy. Objects that are already frozen come from another document and are shared. */
function frozenCopy<T>(value: T): Frozen<T> {
  if (typeof value !== 'object' || !value) return value as Frozen<T>;
  if (Array.isArray(value)) {
    const list = value.map(frozenCopy);
    return (freezesLists ? Object.freeze(list) : list) as Frozen<T>;
  }
  return (Object.isFrozen(value) ? value : deepFreeze({ ...value })) as Frozen<T>;
}

/** Returns a mutable deep copy. */
export function mutableCopy<T>(value: Frozen<T>): T {
  if (typeof value !== 'object' || !value) return value as T;
  if (Array.isArray(value)) return value.map(mutableCopy) as T;
  return mapNested({ ...value }, mutableCopy as <P>(part: P) => P) as T;
}
