import { readClaims } from './claims';
import type { AppleSignIn } from './SignIn';

const load = () => import('expo-apple-authentication');

export const appleSignIn: AppleSignIn = {
  isSupported: async () => (await load()).isAvailableAsync(),
  async signIn() {
    const { AppleAuthenticationScope, signInAsync } = await load();
    const { user, email, fullName, identityToken } = await signInAsync({
      requestedScopes: [AppleAuthenticationScope.EMAIL, AppleAuthenticationScope.FULL_NAME],
    });
    if (!identityToken) throw new Error('Apple sent no identity token');
    const name = [fullName?.givenName, fullName?.familyName].filter(Boolean).join(' ');
    return {
      user,
      identityToken,
      name: name || null,
      email: email ?? readClaims(identityToken).email ?? null,
    };
  },
  async isAuthorized(user) {
    const { AppleAuthenticationCredentialState, getCredentialStateAsync } = await load();
    return (await getCredentialStateAsync(user)) === AppleAuthenticationCredentialState.AUTHORIZED;
  },
};
