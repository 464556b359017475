import { getRandomBytes } from 'expo-crypto';
import { AFTER_FIRST_UNLOCK, getItem, setItem } from 'expo-secure-store';
import { createMMKV, deleteMMKV } from 'react-native-mmkv';
import type { MMKV } from 'react-native-mmkv';
import type { KeyValue } from './KeyValue';

const FILE = 'zumaro';
const KEY_NAME = 'zumaro.storage-key';
// A notification can launch the app while the phone is locked. Before the first unlock the key store throws,
// and the error must propagate: treating it as "no key" would delete the file.
const OPTIONS = { keychainAccessible: AFTER_FIRST_UNLOCK };

let file: MMKV | undefined;

function open(): MMKV {
  let encryptionKey = getItem(KEY_NAME, OPTIONS);
  if (!encryptionKey) {
    // A file without its key comes from a backup of another phone and cannot be read.
    deleteMMKV(FILE);
    // 24 bytes encode to 32 characters, the longest key that MMKV accepts for AES-256.
    encryptionKey = btoa(String.fromCharCode(...getRandomBytes(24)));
    setItem(KEY_NAME, encryptionKey, OPTIONS);
  }
  return createMMKV({ id: FILE, encryptionKey, encryptionType: 'AES-256' });
}

const opened = () => (file ??= open());

export const keyValue: KeyValue = {
  read: (key) => opened().getString(key),
  write: (key, text) => opened().set(key, text),
  remove: (key) => void opened().remove(key),
  keys: () => opened().getAllKeys(),
  clear: () => opened().clearAll(),
  onChangeElsewhere() {},
};
