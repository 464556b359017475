/*
 * Runs the phone's and the browser's storage through the same steps, then tests what is special to
 * each. The phone version works on mocked native modules whose contents stay in two maps, and each
 * `startOnPhone` loads it anew, like a restart. The browser version is loaded once for all tests,
 * so `browserWith` swaps the storage underneath it.
 */
import { keyValue as inBrowser } from './index.web';

/**
 * Both maps outlive the reloaded module, as a device's storage outlives the app. Jest lets a mock
 * factory use outer variables only if their names start with "mock".
 */
const mockKeyStore = new Map<string, string>();
const mockFiles = new Map<string, { encryptionKey: string; texts: Map<string, string> }>();

jest.mock('expo-secure-store', () => ({
  getItem: (name: string) => mockKeyStore.get(name) ?? null,
  setItem: (name: string, text: string) => mockKeyStore.set(name, text),
}));
jest.mock('expo-crypto', () => ({ getRandomBytes: (count: number) => new Uint8Array(count).fill(7) }));
jest.mock('react-native-mmkv', () => ({
  deleteMMKV: (id: string) => mockFiles.delete(id),
  createMMKV: ({ id, encryptionKey }: { id: string; encryptionKey: string }) => {
    const file = mockFiles.get(id) ?? { encryptionKey, texts: new Map<string, string>() };
    // A file left under another key fails to open unless it was deleted first.
    if (file.encryptionKey !== encryptionKey) throw new Error('unreadable');
    mockFiles.set(id, file);
    return {
      getString: (key: string) => file.texts.get(key),
      set: (key: string, text: string) => file.texts.set(key, text),
      remove: (key: string) => file.texts.delete(key),
      getAllKeys: () => [...file.texts.keys()],
      clearAll: () => file.texts.clear(),
    };
  },
}));

/** A minimal fake of the browser's storage, with a size limit. */
function fakeStorage(room: number) {
  const held: Record<string, string> = {};
  // Properties defined this way are not enumerable, so `Object.keys` lists the stored entries
  // without the methods.
  return Object.defineProperties(held, {
    getItem: { value: (name: string) => held[name] ?? null },
    removeItem: { value: (name: string) => delete held[name] },
    setItem: {
      value: (name: string, text: string) => {
        if (text.length > room) throw new Error('QuotaExceededError');
        held[name] = text;
      },
    },
  });
}

function browserWith(localStorage: object | undefined) {
  // The getter itself throws, so even touching `window.localStorage` fails.
  const get = () => {
    if (!localStorage) throw new Error('SecurityError');
    return localStorage;
  };
  Object.defineProperty(window, 'localStorage', { configurable: true, get });
}

function startOnPhone() {
  let started: typeof import('.') | undefined;
  // A fresh module registry gives a module that has not opened its file yet.
  jest.isolateModules(() => {
    started = require('.');
  });
  return started!.keyValue;
}

test.each([
  ['on a phone', startOnPhone, undefined],
  ['in a browser', () => inBrowser, fakeStorage(100)],
  ['in a browser that forbids storage', () => inBrowser, undefined],
])('stores, replaces and removes values %s', (_, start, storage) => {
  browserWith(storage);
  const keyValue = start();
  keyValue.write('a', '1');
  keyValue.write('a', '2');
  // An empty text must come back as such, not as a missing value.
  keyValue.write(' b', '');
  expect(keyValue.read('a')).toBe('2');
  expect(keyValue.read(' b')).toBe('');
  expect(keyValue.keys().sort()).toEqual([' b', 'a']);
  keyValue.remove('a');
  expect(keyValue.read('a')).toBeUndefined();
  keyValue.clear();
  expect(keyValue.keys()).toEqual([]);
});

test('values on a phone survive a restart', () => {
  startOnPhone().write('a', '1');
  expect(startOnPhone().read('a')).toBe('1');
  // Both starts share one key: 24 bytes make 32 Base64 characters.
  expect([...mockKeyStore.values()]).toEqual([expect.stringMatching(/^.{32}$/)]);
});

test('a file restored from another phone is discarded', () => {
  startOnPhone().write('a', '1');
  mockKeyStore.clear();
  // The mocked random bytes yield the same key again, so only this change makes the old file
  // unreadable.
  mockFiles.get('zumaro')!.encryptionKey = 'left on the other phone';
  expect(startOnPhone().keys()).toEqual([]);
});

test('with full browser storage, the new value is kept in memory and no stale one is persisted', () => {
  const storage = fakeStorage(5);
  browserWith(storage);
  inBrowser.write('copy', 'old');
  // These 11 characters exceed the limit of 5, while "old" fits.
  inBrowser.write('copy', 'much longer');
  expect(inBrowser.read('copy')).toBe('much longer');
  expect(Object.keys(storage)).toEqual([]);
});

test('clearing keeps the keys of other pages on the same origin', () => {
  const storage = fakeStorage(100);
  browserWith(storage);
  // Without the app's prefix, this name is not among the keys that `clear` removes.
  storage.other = 'kept';
  inBrowser.write('own', 'x');
  inBrowser.clear();
  expect(storage).toEqual({ other: 'kept' });
});
