import type { KeyValue } from './KeyValue';

const PREFIX = 'zumaro:';

/** What the browser refuses to keep, since its storage is full or forbidden, lasts until the page closes. */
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
    // The old text goes first: if the new one finds no room, the next start must not see an outdated copy.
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
