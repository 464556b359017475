import { appState } from '~/platform/app-state';
import { keyValue } from '~/platform/key-value';
import { restartApp } from '~/platform/restart';
import { Logger } from '../logging';
import { LocalsStorageKeys } from './LocalsStorageKeys';

/** Saves of the same offline copy within this many milliseconds are coalesced. */
const MOMENT = 1000;

const COPIES = [
  LocalsStorageKeys.CompetitionsState,
  LocalsStorageKeys.ContentChannelsState,
  LocalsStorageKeys.GroupsState,
  LocalsStorageKeys.MeetsState,
  LocalsStorageKeys.SchedulesState,
];
const CHOICES = [
  LocalsStorageKeys.CalendarId,
  LocalsStorageKeys.DevTimings,
  LocalsStorageKeys.HasGivenAppReview,
  LocalsStorageKeys.NoShowBannerMeetOverlay,
  LocalsStorageKeys.SkipBanners,
  LocalsStorageKeys.SkipKudos,
];

/** Persistent, synchronous storage of JSON values by key. */
export class LocalStore {
  private readonly cache = new Map<LocalsStorageKeys, unknown>();
  private version = '';
  /** Whether another version of the app has written the offline copies. */
  hasUpdated = false;
  private readonly waiting = new Map<LocalsStorageKeys, () => unknown>();

  /**
   * Takes the app's version with its build number. After an update, the offline copies lose their hashes, so that they
   * load anew as soon as there is a connection, and the remembered choices are forgotten.
   */
  async init(version: string): Promise<void> {
    this.version = version;
    this.hasUpdated = this.peek(LocalsStorageKeys.Version) !== version;
    if (this.hasUpdated) {
      for (const key of CHOICES) this.remove(key);
      for (const key of COPIES) this.clearHashes(key);
      this.rememberVersion();
    }
    appState.listen((phase) => phase !== 'active' && this.flush());
    keyValue.onChangeElsewhere(() => this.followSession());
  }

  private clearHashes(key: LocalsStorageKeys): void {
    const text = keyValue.read(key);
    if (text !== undefined) keyValue.write(key, text.replace(/"hash":"[^"]*"/g, '"hash":""'));
  }

  /**
   * Restarts the app when another tab has signed out or switched users. Otherwise this tab would keep using
   * the ended session, and its resulting sign-out would clear the new session's storage.
   */
  private followSession(): void {
    const { AccessToken } = LocalsStorageKeys;
    if (this.peek(AccessToken) === decode(keyValue.read(AccessToken))) return;
    // Without a token, no more offline copies are written.
    this.cache.set(AccessToken, null);
    // The open page belongs to the last user.
    void restartApp('/');
  }

  /** Also call after sign-in, because the preceding sign-out cleared the storage. */
  rememberVersion(): void {
    this.put(LocalsStorageKeys.Version, this.version);
  }

  /** The stored value, or the fallback if it is missing or unreadable. */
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

  /** Storing null, false, 0 or an empty string removes the key. Empty arrays and objects are kept. */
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

  /** Clears the storage and cancels pending offline copies. */
  purge(): void {
    this.waiting.clear();
    this.cache.clear();
    keyValue.clear();
  }

  /**
   * Schedules an offline copy; `copy` is called once for all saves requested until it is written. Copies
   * belong to the signed-in user, so nothing is written without a token.
   */
  saveCopy(key: LocalsStorageKeys, copy: () => unknown): void {
    if (!this.waiting.has(key)) setTimeout(() => this.writeCopy(key), MOMENT);
    this.waiting.set(key, copy);
  }

  /** Writes all pending offline copies now. */
  flush(): void {
    for (const key of this.waiting.keys()) this.writeCopy(key);
  }

  private writeCopy(key: LocalsStorageKeys): void {
    const copy = this.waiting.get(key);
    this.waiting.delete(key);
    if (!copy || this.peek(LocalsStorageKeys.AccessToken) === null) return;
    try {
      this.put(key, copy());
      // Not cached: a copy is read only once per run, and the state already has the same data.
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
