/** The phone files of `src/platform` that depend on the system or on how the app was built. */
import { fireEvent, render } from '@testing-library/react-native/pure';
import { createElement } from 'react';
import { Platform } from 'react-native';

const isAndroid = Platform.OS === 'android';

/** Loads a module as a new start of the app does. */
function load<T>(path: string, mocks: Record<string, object> = {}): T {
  // The reset makes require run the module again, so values that it works out while loading are
  // worked out anew. It also gives the module new copies of its own imports, which differ from
  // those at the top of these tests.
  jest.resetModules();
  // Unlike jest.mock, doMock is not hoisted above the code around it, so the factory can use the
  // arguments of this call.
  for (const [name, mock] of Object.entries(mocks)) jest.doMock(name, () => mock);
  return require(path) as T;
}

test('after full brightness, the system controls the screen again', async () => {
  const screen = { level: 0.4, isFixed: false };
  const { brighten } = load<typeof import('~/platform/brightness')>('~/platform/brightness', {
    'expo-brightness': {
      getBrightnessAsync: async () => screen.level,
      // Only Android keeps the level fixed for the app after it is set. Setting 0.4 again would
      // therefore satisfy the last check on iOS, but on Android isFixed would stay true until the
      // system's control is restored.
      setBrightnessAsync: async (level: number) => void Object.assign(screen, { level, isFixed: isAndroid }),
      restoreSystemBrightnessAsync: async () => void Object.assign(screen, { level: 0.4, isFixed: false }),
    },
  });
  const restore = await brighten();
  expect(screen.level).toBe(1);
  await restore();
  expect(screen).toEqual({ level: 0.4, isFixed: false });
});

test('a link opens once, also after a restart of the code', async () => {
  // Both this and the listeners live outside the loaded module, as native state does, so they
  // outlast each call of start.
  let latest: string | null = null;
  const listeners = new Set<(event: { url: string }) => void>();
  const receive = (url: string) => {
    // Stored before the listeners hear of it, so that one which clears the link has the last word.
    // The other way round, the link would be back for the next start.
    latest = url;
    for (const hear of listeners) hear({ url });
  };
  const native = {
    addListener(_: 'onURLReceived', hear: (event: { url: string }) => void) {
      listeners.add(hear);
      return { remove: () => listeners.delete(hear) };
    },
  };
  const start = () =>
    load<typeof import('~/platform/links')>('~/platform/links', {
      expo: { requireNativeModule: () => native },
      'expo-linking': { getLinkingURL: () => latest, clearInitialURL: () => (latest = null) },
    }).links;

  receive('zumaro://m/1');
  const links = start();
  // The second start sees the same native state as the first, so it gets null only if the first
  // launch has cleared the link.
  expect([await links.launch(), await start().launch()]).toEqual(['zumaro://m/1', null]);

  const heard: string[] = [];
  const stop = links.listen((url) => heard.push(url));
  // This link arrives while the app runs. The listener must get it once, and the start after that
  // must not take it for a launch link.
  receive('zumaro://m/2');
  stop();
  expect([heard, await start().launch()]).toEqual([['zumaro://m/2'], null]);
});

test('several large photos are decoded one after the other, and small', async () => {
  // What is in memory now: each photo adds its manipulation context and then the rendered image,
  // and each leaves only through its own release.
  const held = new Set<object>();
  const hold = <T extends object>(members: T) => {
    const object = { ...members, release: () => held.delete(object) };
    held.add(object);
    return object;
  };
  const { photos } = load<typeof import('~/platform/photos')>('~/platform/photos', {
    'expo-file-system': { File: class {} },
    'expo-image-picker': {
      launchImageLibraryAsync: async () => ({ assets: ['1', '2', '3'].map((uri) => ({ uri })) }),
    },
    'expo-image-manipulator': {
      SaveFormat: {},
      ImageManipulator: {
        // The defaults stand for the full size of a photo. If the limits were not passed on here,
        // the width would come out as 8000 and not 800.
        manipulate(uri: string, { maxWidth = 8000, maxHeight = 6000 } = {}) {
          // Fails if the photo before has not released both of its objects, which also rules out
          // decoding the three at once.
          if (held.size) throw new Error('Out of memory');
          const size = { width: maxWidth, height: maxHeight };
          return hold({ renderAsync: async () => hold({ saveAsync: async () => ({ uri, ...size }) }) });
        },
      },
    },
  });
  const chosen = await photos.choose({ multiple: true, maxWidth: 800, maxHeight: 600 });
  expect(chosen.map(({ uri, width }) => [uri, width])).toEqual([
    ['1', 800],
    ['2', 800],
    ['3', 800],
  ]);
});

test('the badge can be cleared, although an iPhone refuses negative numbers', async () => {
  let badge = 3;
  const { notices } = load<typeof import('~/platform/notices')>('~/platform/notices', {
    'expo-notifications': {
      async setBadgeCountAsync(count: number) {
        if (count < 0 && !isAndroid) throw new Error('Invalid badge');
        badge = count;
      },
    },
  });
  await notices.setBadge(-1);
  // Not an exact 0, because Android's branch of the fake accepts -1 and stores it, while an iPhone
  // needs a number that is not negative.
  expect(badge).toBeLessThan(1);
});

test.each([
  ['without a key, only an iPhone offers the map', {}, !isAndroid],
  ['with a key, both do', { hasAndroidMap: true }, true],
])('%s', (_, extra, isOffered) => {
  // The flag __esModule makes a default import yield the inner object and not the whole mock.
  const constants = { __esModule: true, default: { expoConfig: { extra } } };
  const { hasMap } = load<typeof import('~/platform/map/hasMap')>('~/platform/map/hasMap', {
    'expo-constants': constants,
  });
  expect(hasMap).toBe(isOffered);
});

test('a start before the first layout uses the insets that an earlier one measured', async () => {
  // Plays the phone's storage. All starts in this test share it, so a later one can read what an
  // earlier one wrote.
  const texts = new Map<string, string>();
  const createMMKV = () => ({ getString: texts.get.bind(texts), set: texts.set.bind(texts) });
  const start = (initialWindowMetrics: object | null) =>
    load<typeof import('~/platform/insets')>('~/platform/insets', {
      'react-native-mmkv': { createMMKV },
      'react-native-safe-area-context': {
        initialWindowMetrics,
        SafeAreaListener: 'SafeAreaListener',
      },
    });
  const { barInsets, InsetsRecorder } = start({ insets: { top: 31, bottom: 20 } });
  expect(barInsets.top).toBe(isAndroid ? 31 : 0);
  if (!isAndroid) return;
  // Nothing has been recorded through the listener yet, so this start has no layout to go by and
  // must still leave room for the bar.
  expect(start(null).barInsets.top).toBeGreaterThan(24);
  const { container } = await render(createElement(InsetsRecorder));
  // The mocked listener is a plain host element, so the event reaches its change handler directly.
  // The new numbers differ from the 31 and 20 above, which shows that the next start reads these.
  await fireEvent(container.children[0] as never, 'change', { insets: { top: 33, bottom: 21 } });
  expect(start(null).barInsets).toEqual({ top: 33, bottom: 21 });
});

test.each(['https://pictures.test/1.jpg', 'file:///picked/1'])('the picture %s is saved', async (url) => {
  // The first holds the content of each file by its address, and the second what has reached the
  // photo library.
  const [files, library] = [new Map([[url, 'a picture']]), [] as unknown[]];
  class File {
    readonly uri: string;
    constructor(...parts: string[]) {
      this.uri = parts.join('/');
    }
    static async downloadFileAsync(from: string, to: File) {
      // A picked picture already lies on the phone, so the module has to copy it; downloading it
      // ends here.
      if (!from.startsWith('http')) throw new Error('Not an address of the web');
      files.set(to.uri, files.get(from)!);
    }
    async copy(to: File) {
      files.set(to.uri, files.get(this.uri)!);
    }
    delete() {
      files.delete(this.uri);
    }
  }
  const { savePicture } = load<typeof import('~/platform/photo-library')>('~/platform/photo-library', {
    'expo-file-system': { File, Paths: { cache: 'cache' } },
    'expo-media-library/legacy': {
      requestPermissionsAsync: async () => ({ granted: true }),
      // Looks the content up at the moment of saving, so a file that was deleted too early would
      // be recorded as undefined.
      saveToLibraryAsync: async (uri: string) => void library.push([uri, files.get(uri)]),
    },
  });
  expect(await savePicture(url, 'new.jpg')).toBe(true);
  // Only the source is left at the end: the copy in the cache is deleted after saving, and the
  // user's own picture is not.
  expect([library, [...files.keys()]]).toEqual([[['cache/new.jpg', 'a picture']], [url]]);
});

test('a picture brings no empty text, which would hide apps that take only pictures', async () => {
  const shareAsync = jest.fn();
  const { sharePicture } = load<typeof import('~/platform/share')>('~/platform/share', {
    'expo-sharing': { shareAsync },
  });
  // Required after load, because the reset has given the module a new copy of React Native. A spy
  // on an earlier copy would see no call.
  const { Share } = require('react-native') as typeof import('react-native');
  const share = jest
    .spyOn(Share, 'share')
    .mockResolvedValue({ action: Share.sharedAction, activityType: undefined });
  await sharePicture({ uri: 'file:///1.jpg', title: 'Zumaro' });
  // On Android the file has to go through expo-sharing. On iOS the content must be the address
  // alone: toEqual passes over an undefined message, but an empty one would fail.
  if (isAndroid) expect(shareAsync.mock.lastCall![0]).toBe('file:///1.jpg');
  else expect(share.mock.lastCall![0]).toEqual({ url: 'file:///1.jpg' });
});
