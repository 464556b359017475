import type { KeyValue } from './KeyValue';

const PREFIX = 'zumaro:';

/** An in-memory fallback for when the browser's storage is full or blocked. */
const unsaved = new Map<string, string>();

function attempt<T>(action: (storage: Storage) => T): T | undefined {
  try {
    return action(window.localStorage);
  } catch {
    return undefined;
  }
}

function remove(key: string): void {
  unsaved.delete(key);
  attempt((storage) => storage.removeItem(PREFIX + key));
}

function keys(): string[] {
  const stored = attempt((storage) => Object.keys(storage)) ?? [];
  const own = stored.filter((name) => name.startsWith(PREFIX)).map((name) => name.slice(PREFIX.length));
  return [...new Set([...own, ...unsaved.keys()])];
}

export const keyValue: KeyValue = {
  read: (key) => unsaved.get(key) ?? attempt((storage) => storage.getItem(PREFIX + key)) ?? undefined,
  write(key, text) {
    // Remove the old value first, so that a failed write leaves no stale copy for the next start.
    remove(key);
    const saved = attempt((storage) => {
      storage.setItem(PREFIX + key, text);
      return true;
    });
    if (!saved) unsaved.set(key, text);
  },
  remove,
  keys,
  clear: () => keys().forEach(remove),
  onChangeElsewhere: (act) => window.addEventListener('storage', act),
};
