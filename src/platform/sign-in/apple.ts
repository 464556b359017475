/*
 * Signs in with Apple's native dialog and checks later whether the user has revoked the app. The
 * Apple module is loaded on demand, and `signIn` combines its answer with claims from the token.
 */
import { IdentityIssuer } from 'contract';
import Constants from 'expo-constants';
import { readClaims } from './claims';
import { newNonce } from './nonce';
import type { AppleSignIn } from './SignIn';

const load = () => import('expo-apple-authentication');

export const appleSignIn: AppleSignIn = {
  issuer: IdentityIssuer.Apple,
  // The configuration is checked first, so a build without Apple sign-in never loads the module
  // here.
  isSupported: async () =>
    Constants.expoConfig?.ios?.usesAppleSignIn === true && (await load()).isAvailableAsync(),
  async signIn() {
    const { AppleAuthenticationScope, signInAsync } = await load();
    const { nonce, hash } = await newNonce();
    const { user, email, fullName, identityToken } = await signInAsync({
      nonce: hash,
      requestedScopes: [AppleAuthenticationScope.EMAIL, AppleAuthenticationScope.FULL_NAME],
    });
    if (!identityToken) throw new Error('Apple sent no identity token');
    // Either half of the name may be missing. With neither, the empty text becomes null below.
    const name = [fullName?.givenName, fullName?.familyName].filter(Boolean).join(' ');
    return {
      user,
      identityToken,
      nonce,
      name: name || null,
      email: email ?? readClaims(identityToken).email ?? null,
    };
  },
  async isAuthorized(user) {
    const { AppleAuthenticationCredentialState, getCredentialStateAsync } = await load();
    // A failed check is reported as "not found".
    return (await getCredentialStateAsync(user)) !== AppleAuthenticationCredentialState.REVOKED;
  },
};
