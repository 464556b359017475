/** Fakes for the native modules that jest-expo lacks, or whose empty mocks the app cannot start on. */

// Under jest MMKV keeps its data in memory, but still imports the native bridge.
jest.mock('react-native-nitro-modules', () => ({ NitroModules: {} }));

// jest-expo fakes a native module for its own package only.
Object.assign(globalThis.expo.modules, { ExpoLinking: {} });

jest.mock('react-native-webview', () => {
  const { View } = require('react-native');
  return { __esModule: true, default: View, WebView: View };
});

// The sweep opens the map, so this is a build with a key.
jest.mock('expo-constants', () => {
  const constants = jest.requireActual('expo-constants');
  constants.default.__rawManifest_TEST = { extra: { hasAndroidMap: true } };
  return constants;
});

jest.mock('react-native-maps', () => ({ __esModule: true, default: require('react-native').View }));

// Only loaded when the ad network's app ids are set; see ads.phone.ts.
jest.mock('react-native-google-mobile-ads', () => {
  const sdk = { setRequestConfiguration: jest.fn(async () => {}), initialize: jest.fn(async () => []) };
  return {
    AdEventType: { LOADED: 'loaded', OPENED: 'opened', ERROR: 'error', CLOSED: 'closed' },
    AdsConsent: {
      requestInfoUpdate: jest.fn(),
      loadAndShowConsentFormIfRequired: jest.fn(),
      reset: jest.fn(),
    },
    AdsConsentDebugGeography: { EEA: 1 },
    BannerAd: require('react-native').View,
    BannerAdSize: {},
    InterstitialAd: { createForAdRequest: jest.fn() },
    MaxAdContentRating: { MA: 'MA' },
    MobileAds: () => sdk,
    TestIds: {},
  };
});

jest.mock('expo-tracking-transparency', () => ({
  getTrackingPermissionsAsync: async () => ({ granted: false, canAskAgain: true }),
  requestTrackingPermissionsAsync: jest.fn(),
}));

jest.mock('expo-secure-store', () => {
  const items = new Map<string, string>();
  return {
    getItem: (key: string) => items.get(key) ?? null,
    setItem: (key: string, value: string) => items.set(key, value),
  };
});

jest.mock('expo-crypto', () => {
  const { hash, randomBytes, randomFillSync, randomUUID } = require('node:crypto');
  return {
    CryptoDigestAlgorithm: { SHA256: 'sha256' },
    digestStringAsync: async (algorithm: string, text: string) => hash(algorithm, text),
    getRandomBytes: randomBytes,
    getRandomValues: randomFillSync,
    randomUUID,
  };
});

jest.mock('expo-application', () => ({
  nativeApplicationVersion: require('../../app.json').expo.version,
  nativeBuildVersion: '1',
  getInstallReferrerAsync: async () => '',
}));

jest.mock('expo-network', () => ({
  getNetworkStateAsync: async () => ({ type: 'WIFI', isConnected: true }),
  addNetworkStateListener: () => ({ remove() {} }),
}));

jest.mock('expo-calendar', () => ({
  EntityTypes: { EVENT: 'event' },
  getCalendarPermissions: async () => ({ granted: true }),
  // Named like the browser's one calendar, so that the same row of the sweep finds it.
  getCalendars: async () => [{ id: '1', title: 'iCalendar', allowsModifications: true }],
  listEvents: async () => [],
  requestCalendarPermissions: async () => ({ granted: true }),
}));

jest.mock('expo-task-manager', () => ({ defineTask: jest.fn() }));

jest.mock('expo-notifications', () => ({
  AndroidImportance: {},
  AndroidNotificationPriority: {},
  AndroidNotificationVisibility: {},
  addNotificationReceivedListener() {},
  addNotificationResponseReceivedListener() {},
  async cancelAllScheduledNotificationsAsync() {},
  clearLastNotificationResponse() {},
  async dismissAllNotificationsAsync() {},
  async dismissNotificationAsync() {},
  getDevicePushTokenAsync: async () => ({ data: 'push-token' }),
  getLastNotificationResponse: () => null,
  getPermissionsAsync: async () => ({ granted: true }),
  getPresentedNotificationsAsync: async () => [],
  async registerTaskAsync() {},
  requestPermissionsAsync: async () => ({ granted: true }),
  async scheduleNotificationAsync() {},
  async setBadgeCountAsync() {},
  async setNotificationChannelAsync() {},
  setNotificationHandler() {},
  async unregisterForNotificationsAsync() {},
}));

// The build for phones needs their native WebSocket.
jest.mock('mqtt', () => jest.requireActual('mqtt/index'));

// There is no UI runtime to bind gestures to, and the attempt throws outside any test.
jest.mock('react-native-gesture-handler/lib/module/handlers/gestures/installUIRuntimeBindings', () => ({
  installUIRuntimeBindings() {},
}));
