/**
 * Works something out once for each list. The lists of models are replaced, never changed in place, so what was found
 * in one stays true.
 */
export function perList<Item, Result>(workOut: (list: readonly Item[]) => Result) {
  const known = new WeakMap<readonly Item[], { result: Result }>();
  return (list: readonly Item[]): Result => {
    const found = known.get(list) ?? { result: workOut(list) };
    known.set(list, found);
    return found.result;
  };
}
