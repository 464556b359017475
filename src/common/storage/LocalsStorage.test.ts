/*
 * Checks what `LocalStore` keeps in its cache, in the key-value storage and in its queue of
 * offline copies. A new store over the same storage stands for a restart of the app, since the
 * cache lives in the instance. Reading or writing `keyValue` directly bypasses that cache, which
 * is how the tests inspect stored text and imitate another tab.
 */
import { AppState } from 'react-native';
import { keyValue } from '~/platform/key-value';
import { restartApp } from '~/platform/restart';
import { LocalStore } from './LocalsStorage';
import { LocalsStorageKeys as Keys } from './LocalsStorageKeys';

/**
 * Offline copies are written only while there is a token, so tests of them start here.
 */
const signedIn = () => {
  const store = new LocalStore();
  store.put(Keys.AccessToken, 'T1');
  return store;
};

jest.mock('~/platform/restart');

/**
 * The listener that `init` registers is merely recorded, so that a test can call it as if another
 * tab had changed the storage.
 */
const listenElsewhere = jest.spyOn(keyValue, 'onChangeElsewhere').mockImplementation();

beforeEach(() => keyValue.clear());

test('values survive a restart, but falsy ones are not stored', () => {
  const store = new LocalStore();
  for (const value of [0, false, '', null, undefined, NaN]) {
    // A truthy value goes in first, so each falsy one has to remove it from both the cache and the
    // storage.
    store.put(Keys.SkipKudos, 'before');
    store.put(Keys.SkipKudos, value);
    expect(store.peek(Keys.SkipKudos, 'fallback')).toBe('fallback');
    expect(keyValue.keys()).toEqual([]);
  }
  store.put(Keys.SkipBanners, []);
  expect(new LocalStore().peek(Keys.SkipBanners, ['fallback'])).toEqual([]);
});

test('a damaged value reads as missing', () => {
  keyValue.write(Keys.MeetsState, '{"meets": [');
  expect(new LocalStore().peek(Keys.MeetsState)).toBeNull();
});

test('an update keeps what is stored, but forgets choices and hashes', async () => {
  const store = signedIn();
  // The hash in `notes` is user text. Its quotes are escaped in the JSON, so the pattern that
  // blanks hashes passes over it, while the nested `location.hash` is blanked too.
  const copy = (hash: string) => ({ meets: [{ hash, notes: '"hash":"x"', location: { hash } }] });
  store.put(Keys.MeetsState, copy('a1'));
  store.put(Keys.SkipKudos, [1]);
  await store.init('1.0 (7)');
  expect(keyValue.keys().sort()).toEqual([Keys.AccessToken, Keys.MeetsState, Keys.Version]);

  // The first `init` found no stored version and therefore counted as an update, so both values
  // are put back.
  store.put(Keys.MeetsState, copy('a1'));
  store.put(Keys.SkipKudos, [1]);
  const restarted = new LocalStore();
  await restarted.init('1.0 (7)');
  expect([restarted.peek(Keys.SkipKudos), restarted.peek(Keys.MeetsState)]).toEqual([[1], copy('a1')]);
  // Hashes are blanked in the storage, not in the cache; a store that had already cached the copy
  // would still return the old ones.
  const updated = new LocalStore();
  await updated.init('1.0 (8)');
  expect([updated.peek(Keys.SkipKudos), updated.peek(Keys.MeetsState)]).toEqual([null, copy('')]);
});

test('a tab restarts when another one signs out or in, and does not overwrite the new session', async () => {
  const store = signedIn();
  await store.init('1.0 (7)');
  const changeElsewhere = listenElsewhere.mock.lastCall![0];
  // The token is unchanged, so other writes of another tab cause no restart.
  changeElsewhere();
  expect(restartApp).not.toHaveBeenCalled();

  store.saveCopy(Keys.MeetsState, () => 'of the last user');
  keyValue.write(Keys.AccessToken, '"T2"');
  changeElsewhere();
  // The copy is still queued, but the store has set its cached token to null, so nothing is
  // written over the new session.
  store.flush();
  expect(restartApp).toHaveBeenCalledTimes(1);
  expect([keyValue.read(Keys.AccessToken), keyValue.read(Keys.MeetsState)]).toEqual(['"T2"', undefined]);
});

describe('offline copies', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  test('rapid saves are coalesced into one write of the latest state', () => {
    const store = signedIn();
    let times = 0;
    const copy = () => ({ times: ++times });
    store.saveCopy(Keys.MeetsState, copy);
    jest.advanceTimersByTime(900);
    // The second save replaces the function but keeps the first timer, so the write happens at
    // 1000 ms and calls `copy` once.
    store.saveCopy(Keys.MeetsState, copy);
    expect(keyValue.read(Keys.MeetsState)).toBeUndefined();
    jest.advanceTimersByTime(5000);
    expect(store.peek(Keys.MeetsState)).toEqual({ times: 1 });
  });

  test('flushing writes them immediately, and one failure does not block the others', async () => {
    const listen = jest.spyOn(AppState, 'addEventListener');
    const warn = jest.spyOn(console, 'warn').mockImplementation();
    const store = signedIn();
    await store.init('1.0 (7)');
    store.saveCopy(Keys.MeetsState, () => {
      throw new Error('broken');
    });
    store.saveCopy(Keys.GroupsState, () => [1]);
    // Calls the app state handler by hand. No timer has advanced, so the write can only come from
    // the flush.
    listen.mock.lastCall?.[1]('background' as never);
    expect(keyValue.read(Keys.GroupsState)).toBe('[1]');
    expect(warn).toHaveBeenCalled();
  });

  test('nothing of the last user is written after a sign-out', () => {
    const store = signedIn();
    store.saveCopy(Keys.MeetsState, () => 'waiting');
    store.purge();
    // Queued after the purge, this copy is dropped at the flush because the token is gone.
    store.saveCopy(Keys.GroupsState, () => 'late');
    store.flush();
    jest.runAllTimers();
    expect(keyValue.keys()).toEqual([]);

    store.saveCopy(Keys.MeetsState, () => 'of the last user');
    store.purge();
    // The timer from before the purge is still running, and now there is a token again. Only the
    // emptied queue keeps the last user's copy from being written for the new one.
    store.put(Keys.AccessToken, 'T2');
    jest.runAllTimers();
    expect(keyValue.keys()).toEqual([Keys.AccessToken]);
  });
});
