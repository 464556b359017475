/*
 * Loads the ad kit as a build without app ids and as one with them, and checks what each gets on
 * the system under test. The ids are environment variables, so the second test sets them first and
 * only then takes a fresh copy of the module, and they are deleted after each test.
 */
import { Platform } from 'react-native';

const loadKit = () => {
  jest.resetModules();
  return (require('~/platform/ads') as typeof import('~/platform/ads')).adsKit;
};

afterEach(() => {
  delete process.env.EXPO_PUBLIC_ADMOB_ANDROID_APP_ID;
  delete process.env.EXPO_PUBLIC_ADMOB_IOS_APP_ID;
});

test('without app ids there is no kit, and the native SDK is not linked', () => {
  expect(loadKit()).toBeNull();
  const { dependencies } = require('../../react-native.config');
  expect(dependencies['react-native-google-mobile-ads'].platforms[Platform.OS]).toBeNull();
});

test('with app ids the kit reports consent, and only iOS asks for tracking', async () => {
  Object.assign(process.env, { EXPO_PUBLIC_ADMOB_ANDROID_APP_ID: 'a', EXPO_PUBLIC_ADMOB_IOS_APP_ID: 'i' });
  const kit = loadKit()!;
  // Required after the reset in loadKit, so this is the copy of the mock that the kit itself gets;
  // an import at the top would be another one.
  const { AdsConsent } = require('react-native-google-mobile-ads');
  AdsConsent.requestInfoUpdate.mockResolvedValue({
    status: 'NOT_REQUIRED',
    isConsentFormAvailable: false,
    canRequestAds: true,
  });
  expect(await kit.updateConsent({})).toEqual({
    status: 'not_required',
    isFormAvailable: false,
    canRequestAds: true,
  });

  await kit.requestTrackingPermission();
  const { requestTrackingPermissionsAsync } = require('expo-tracking-transparency');
  expect(requestTrackingPermissionsAsync).toHaveBeenCalledTimes(Platform.OS === 'ios' ? 1 : 0);
});
