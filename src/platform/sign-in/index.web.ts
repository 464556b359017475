import { IdentityIssuer, UserProvider } from 'contract';
import { Configuration } from '~/common/configuration';
import type { AppleSignIn, FacebookSignIn } from './SignIn';

export type { AppleCredential, FacebookProfile } from './SignIn';

interface Identity {
  external_id: string;
  name: string;
  email: string | null;
  identityToken: string;
}

/**
 * Stands in for the providers' login pages in development: prompts for an email, and the local back end signs
 * a token for it as the provider would. A name without "@" is somebody who has told them no address. A production back
 * end has no such endpoint.
 */
async function chooseIdentity(provider: UserProvider, title: string): Promise<Identity | null> {
  const login = window.prompt(title, `kim@${title.toLowerCase()}.example`)?.trim();
  if (!login) return null;
  const email = login.includes('@') ? login : null;
  const person = { external_id: `${title.toLowerCase()}-${login}`, name: login.split('@')[0]!, email };
  const reply = await fetch(`${Configuration.settings.API_BASE_URL}/dev/identity-token`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ provider, ...person }),
  });
  if (!reply.ok) throw new Error(`${title} cannot be reached from this page (${reply.status})`);
  const { identity_token } = (await reply.json()) as { identity_token: string };
  return { ...person, identityToken: identity_token };
}

export const appleSignIn: AppleSignIn = {
  issuer: IdentityIssuer.StandIn,
  isSupported: async () => true,
  async signIn() {
    const identity = await chooseIdentity(UserProvider.AppleId, 'Apple');
    if (!identity) throw new Error('The sign-in was cancelled');
    const { external_id: user, name, email, identityToken } = identity;
    return { user, name, email, identityToken, nonce: null };
  },
  isAuthorized: async () => true,
};

export const facebookSignIn: FacebookSignIn = {
  issuer: IdentityIssuer.StandIn,
  isSupported: true,
  async signIn() {
    const identity = await chooseIdentity(UserProvider.Facebook, 'Facebook');
    if (!identity) return null;
    const { external_id: userId, name, email, identityToken } = identity;
    return { userId, name, email, identityToken, nonce: null, imageUrl: null, accessToken: null };
  },
};
