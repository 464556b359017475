import { appState } from '~/platform/app-state';
import { keyValue } from '~/platform/key-value';
import { restartApp } from '~/platform/restart';
import { Logger } from '../logging';
import { LocalsStorageKeys } from './LocalsStorageKeys';

/** Saves of one copy within this time are joined. */
const MOMENT = 1000;

/** What the device keeps between two runs: JSON values by name, read and written at once. */
export class LocalStore {
  private readonly cache = new Map<LocalsStorageKeys, unknown>();
  private version = '';
  private readonly waiting = new Map<LocalsStorageKeys, () => unknown>();

  /**
   * Takes the app's version with its build number. A new one starts with nothing but the signed-in user: older copies
   * may have another form.
   */
  async init(version: string): Promise<void> {
    this.version = version;
    if (this.peek(LocalsStorageKeys.Version) !== version) {
      const { AccessToken, AppleUser, UserId, UserState } = LocalsStorageKeys;
      const kept = [AccessToken, AppleUser, UserId, UserState].map((key) => [key, this.peek(key)] as const);
      this.purge();
      for (const [key, value] of kept) this.put(key, value);
      this.rememberVersion();
    }
    appState.listen((phase) => phase !== 'active' && this.flush());
    keyValue.onChangeElsewhere(() => this.followSession());
  }

  /**
   * Somebody has logged out or in as another person in another tab. This one would go on with a session that has ended,
   * and the sign-out that follows would empty the store of the new one.
   */
  private followSession(): void {
    const { AccessToken } = LocalsStorageKeys;
    if (this.peek(AccessToken) === decode(keyValue.read(AccessToken))) return;
    // Without a token no copy is written any more.
    this.cache.set(AccessToken, null);
    void restartApp();
  }

  /** Also to be called after a sign-in, since the sign-out before it has emptied the store. */
  rememberVersion(): void {
    this.put(LocalsStorageKeys.Version, this.version);
  }

  /** The value, or the fallback where there is none that can be read. */
  peek<T = unknown>(key: LocalsStorageKeys): T | null;
  peek<T>(key: LocalsStorageKeys, fallback: T): T;
  peek(key: LocalsStorageKeys, fallback: unknown = null): unknown {
    if (!this.cache.has(key)) {
      const value = decode(keyValue.read(key));
      if (value == null) return fallback;
      this.cache.set(key, value);
    }
    return this.cache.get(key);
  }

  /** Storing null, false, 0 or an empty text removes the key; empty lists and records are kept. */
  put(key: LocalsStorageKeys, value: unknown): void {
    if (!value) return this.remove(key);
    keyValue.write(key, JSON.stringify(value));
    this.cache.set(key, value);
  }

  remove(key: LocalsStorageKeys): void {
    this.waiting.delete(key);
    this.cache.delete(key);
    keyValue.remove(key);
  }

  /** Forgets everything, and every copy that was about to be written. */
  purge(): void {
    this.waiting.clear();
    this.cache.clear();
    keyValue.clear();
  }

  /**
   * Saves an offline copy in a moment; `copy` is called once for all saves that were asked for until then. Copies
   * belong to whoever is signed in, so without a token nothing is written.
   */
  saveCopy(key: LocalsStorageKeys, copy: () => unknown): void {
    if (!this.waiting.has(key)) setTimeout(() => this.writeCopy(key), MOMENT);
    this.waiting.set(key, copy);
  }

  /** Writes all waiting copies now. */
  flush(): void {
    for (const key of this.waiting.keys()) this.writeCopy(key);
  }

  private writeCopy(key: LocalsStorageKeys): void {
    const copy = this.waiting.get(key);
    this.waiting.delete(key);
    if (!copy || this.peek(LocalsStorageKeys.AccessToken) === null) return;
    try {
      this.put(key, copy());
      // A copy is read once a run: the state holds the same data already.
      this.cache.delete(key);
    } catch (error) {
      Logger.warn('STORAGE', `could not save ${key}`, error);
    }
  }
}

function decode(text: string | undefined): unknown {
  if (text === undefined) return null;
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
}

export const LocalsStorage = new LocalStore();
