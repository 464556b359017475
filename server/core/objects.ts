/** Drops undefined values, so that the result can be spread over a stored object. */
export const given = <T extends object>(values: T) =>
  Object.fromEntries(Object.entries(values).filter(([, value]) => value !== undefined)) as {
    [K in keyof T]?: Exclude<T[K], undefined>;
  };

/** Omits the given keys, such as internal fields that are never sent. */
export const without = <T extends object, K extends keyof T>(record: T, keys: readonly K[]) =>
  Object.fromEntries(Object.entries(record).filter(([key]) => !keys.includes(key as K))) as Omit<T, K>;
