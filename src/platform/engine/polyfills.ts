/**
 * Polyfills for methods that a phone's JavaScript engine or an older browser may lack. Must be imported first, because
 * observable arrays copy only the methods that exist when MobX loads.
 */
const ofArrays: ThisType<unknown[]> & Record<string, (...given: never[]) => unknown> = {
  toSorted(compare?: (a: unknown, b: unknown) => number) {
    return [...this].sort(compare);
  },
  toReversed() {
    return [...this].reverse();
  },
  toSpliced(...change: [start: number, deleted: number, ...added: unknown[]]) {
    const copy = [...this];
    copy.splice(...change);
    return copy;
  },
  with(index: number, item: unknown) {
    const copy = [...this];
    copy[index] = item;
    return copy;
  },
  findLast(isWanted: (item: unknown, index: number, all: unknown[]) => unknown) {
    for (let i = this.length - 1; i >= 0; i -= 1) if (isWanted(this[i], i, this)) return this[i];
    return undefined;
  },
};

const ofMaps = {
  groupBy<Item, Key>(items: Iterable<Item>, keyOf: (item: Item, index: number) => Key): Map<Key, Item[]> {
    const groups = new Map<Key, Item[]>();
    let index = 0;
    for (const item of items) {
      const key = keyOf(item, index++);
      const group = groups.get(key);
      if (group) group.push(item);
      else groups.set(key, [item]);
    }
    return groups;
  },
};

function complete(owner: object, methods: object): void {
  for (const [name, value] of Object.entries(methods))
    if (!(name in owner)) Object.defineProperty(owner, name, { value, configurable: true, writable: true });
}

complete(Array.prototype, ofArrays);
complete(Map, ofMaps);
