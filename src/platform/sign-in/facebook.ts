/*
 * Signs in to Facebook with the OpenID Connect code flow. The login page returns a code, which is
 * exchanged for tokens, and the profile is read from the identity token's claims without another
 * request.
 */
import { IdentityIssuer } from 'contract';
import { readClaims } from './claims';
import { newNonce } from './nonce';
import type { FacebookSignIn } from './SignIn';

const DISCOVERY = {
  authorizationEndpoint: 'https://www.facebook.com/v23.0/dialog/oauth',
  tokenEndpoint: 'https://graph.facebook.com/v23.0/oauth/access_token',
};

/**
 * Without an app id, `isSupported` is false and `signIn` rejects.
 */
const clientId = process.env.EXPO_PUBLIC_FACEBOOK_APP_ID;

/** Opens Facebook's login page in a browser sheet. Uses PKCE, so an intercepted code is useless. */
export const facebookSignIn: FacebookSignIn = {
  issuer: IdentityIssuer.Facebook,
  isSupported: Boolean(clientId),
  async signIn() {
    if (!clientId) throw new Error('EXPO_PUBLIC_FACEBOOK_APP_ID is not set');
    const { AuthRequest, exchangeCodeAsync } = await import('expo-auth-session');
    // The login page and the code exchange must use the same redirect address, so both take it
    // from here.
    const redirectUri = `fb${clientId}://authorize`;
    const { nonce, hash } = await newNonce();
    const request = new AuthRequest({
      clientId,
      redirectUri,
      scopes: ['openid', 'public_profile', 'email'],
      extraParams: { nonce: hash },
    });
    // An ephemeral session has no earlier cookies, so the user can choose another account.
    const answer = await request.promptAsync(DISCOVERY, { preferEphemeralSession: true });
    if (answer.type === 'error') throw answer.error ?? new Error('Facebook refused the sign-in');
    // Closing the sheet gives another type than `success`, and is reported as a cancelled sign-in.
    if (answer.type !== 'success') return null;
    // The verifier belongs to the challenge that `request` sent to the login page, so the exchange
    // needs the same request object.
    const { accessToken, idToken } = await exchangeCodeAsync(
      {
        clientId,
        redirectUri,
        code: answer.params.code!,
        extraParams: { code_verifier: request.codeVerifier! },
      },
      DISCOVERY,
    );
    if (!idToken) throw new Error('Facebook sent no identity token');
    const { sub, name, email, picture, nonce: echoed } = readClaims(idToken);
    // Facebook was given the hash as its nonce, so the token must repeat the hash, not the `nonce`
    // returned below.
    if (!sub || echoed !== hash) throw new Error('The identity token belongs to another sign-in');
    return {
      userId: sub,
      name: name ?? null,
      email: email ?? null,
      imageUrl: picture ?? null,
      accessToken,
      identityToken: idToken,
      nonce,
    };
  },
};
