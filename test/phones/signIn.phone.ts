/*
 * Tests which sign-in buttons a phone offers, which nonce Apple receives, and which Apple
 * credential states end a session. openPhone builds a new app for a case from its build settings
 * and server answer, while the Apple module is one mock that the tests share and prepare before
 * they act. Expectations depend on Platform.OS, because Apple sign-in is available on iOS alone.
 */
import { hash } from 'node:crypto';
import { Platform } from 'react-native';

/**
 * Jest hoists jest.mock above the imports and lets its factory use an outer variable only if the
 * name starts with "mock".
 */
const mockApple = {
  AppleAuthenticationScope: {},
  AppleAuthenticationCredentialState: { REVOKED: 0, AUTHORIZED: 1, NOT_FOUND: 2, TRANSFERRED: 3 },
  getCredentialStateAsync: jest.fn(),
  isAvailableAsync: async () => Platform.OS === 'ios',
  signInAsync: jest.fn(),
};
jest.mock('expo-apple-authentication', () => mockApple);

function openPhone({ usesAppleSignIn = true, issuers = 'apple,facebook', facebookApp = '1234' } = {}) {
  // The constants and the app must be required after this reset, so that both use the same new
  // module instances.
  jest.resetModules();
  process.env.EXPO_PUBLIC_FACEBOOK_APP_ID = facebookApp;
  require('expo-constants').default.__rawManifest_TEST = { ios: { usesAppleSignIn } };
  const app = (require('../openApp') as typeof import('../openApp')).openApp();
  const answer = { isSuccess: true, body: { IDENTITY_ISSUERS: issuers } };
  jest.spyOn(app.services.app, 'getVariables').mockResolvedValue(answer as never);
  return app;
}

afterEach(() => delete process.env.EXPO_PUBLIC_FACEBOOK_APP_ID);

test.each([
  ['if both sides are ready', {}, [true, true]],
  ['unless the server checks neither', { issuers: 'stand-in' }, [false, false]],
  ['unless a free Apple team signed the app', { usesAppleSignIn: false }, [false, true]],
  ['unless the build has no id with Facebook', { facebookApp: '' }, [true, false]],
])('the buttons of Apple and Facebook are offered %s', async (_, options, [apple, facebook]) => {
  const { services, states } = openPhone(options);
  await services.auth.loadProviders();
  expect([states.auth.hasApple, states.auth.hasFacebook]).toEqual([apple && Platform.OS === 'ios', facebook]);
});

test('Apple signs the hash of the nonce that the server gets', async () => {
  const { services } = openPhone();
  // The rejected request ends the login early, yet the mock has already recorded the raw nonce.
  const getToken = jest.spyOn(services.auth.api, 'getToken').mockRejectedValue(new Error('offline'));
  mockApple.signInAsync.mockResolvedValue({ user: '001', email: 'kim@example.com', identityToken: 'signed' });
  await services.auth.loginWithApple();
  const { nonce } = getToken.mock.lastCall![0] as { nonce: string };
  expect(mockApple.signInAsync.mock.lastCall[0].nonce).toBe(hash('sha256', nonce));
});

test('only access that was revoked in the Apple account signs out, not a failed check', async () => {
  const { AppleAuthenticationCredentialState: states, getCredentialStateAsync } = mockApple;
  const app = openPhone();
  app.states.auth.appleUser = '001';
  const logout = jest.spyOn(app.services.auth, 'logout').mockResolvedValue(undefined);
  const signedOut = [];
  for (const [name, state] of Object.entries(states)) {
    getCredentialStateAsync.mockResolvedValue(state);
    // A false result means signed out; the logout count below must agree with these names.
    if (!(await app.services.auth.checkAppleAuth())) signedOut.push(name);
  }
  const expected = Platform.OS === 'ios' ? ['REVOKED'] : [];
  expect([signedOut, logout.mock.calls.length]).toEqual([expected, expected.length]);
});
