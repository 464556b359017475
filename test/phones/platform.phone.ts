/** The phone files of `src/platform` that depend on the system or on how the app was built. */
import { Platform } from 'react-native';

const isAndroid = Platform.OS === 'android';

/** Loads a module as a new start of the app does. */
function load<T>(path: string, mocks: Record<string, object> = {}): T {
  jest.resetModules();
  for (const [name, mock] of Object.entries(mocks)) jest.doMock(name, () => mock);
  return require(path) as T;
}

test('after full brightness, the system controls the screen again', async () => {
  const screen = { level: 0.4, isFixed: false };
  const { brighten } = load<typeof import('~/platform/brightness')>('~/platform/brightness', {
    'expo-brightness': {
      getBrightnessAsync: async () => screen.level,
      setBrightnessAsync: async (level: number) => void Object.assign(screen, { level, isFixed: isAndroid }),
      restoreSystemBrightnessAsync: async () => void Object.assign(screen, { level: 0.4, isFixed: false }),
    },
  });
  const restore = await brighten();
  expect(screen.level).toBe(1);
  await restore();
  expect(screen).toEqual({ level: 0.4, isFixed: false });
});
