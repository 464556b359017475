/**
 * Memoises a computation per list. Lists of models are replaced, never mutated, so the result stays valid.
 */
export function perList<Item, Result>(workOut: (list: readonly Item[]) => Result) {
  const known = new WeakMap<readonly Item[], { result: Result }>();
  return (list: readonly Item[]): Result => {
    const found = known.get(list) ?? { result: workOut(list) };
    known.set(list, found);
    return found.result;
  };
}
