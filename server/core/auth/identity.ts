import { generateKeyPairSync, hash } from 'node:crypto';
import {
  createRemoteJWKSet,
  decodeProtectedHeader,
  errors,
  jwtVerify,
  type JWTPayload,
  type JWTVerifyGetKey,
  SignJWT,
} from 'jose';
import type { UserProvider } from '../../../contract/index.ts';
import { clock } from '../clock.ts';
import { Refusal } from '../http/errors.ts';
import { settings } from '../settings.ts';

export interface Identity {
  provider: UserProvider;
  external_id: string;
  name: string | null;
  email: string | null;
}

/** Returns null unless the provider issued this token to our app, for the sign-in that chose this nonce. */
export async function checkIdentity(
  token: string,
  provider: UserProvider,
  nonce: string | null,
): Promise<Identity | null> {
  try {
    return await (algorithmOf(token) === STAND_IN
      ? checkStandIn(token, provider)
      : checkProvider(token, provider, nonce));
  } catch (error) {
    if (error instanceof errors.JOSEError) return null;
    throw error;
  }
}

function algorithmOf(token: string): string | undefined {
  try {
    return decodeProtectedHeader(token).alg;
  } catch {
    return undefined;
  }
}

const validNow = () => ({ requiredClaims: ['exp'], currentDate: new Date(clock.nowMs()) });

async function checkProvider(
  token: string,
  provider: UserProvider,
  nonce: string | null,
): Promise<Identity | null> {
  const issuer = settings.identityIssuers[provider];
  if (!issuer || !nonce) return null;
  const { payload } = await jwtVerify(token, publishedKeys(issuer.keysUrl), {
    ...validNow(),
    algorithms: ['RS256'],
    issuer: issuer.url,
    audience: issuer.appId,
  });
  // The provider was sent only the hash, so a stolen token is useless.
  if (payload.nonce !== hash('sha256', nonce) || !payload.sub) return null;
  return { provider, external_id: payload.sub, name: text(payload.name), email: confirmedEmail(payload) };
}

const keySets = new Map<string, ReturnType<typeof createRemoteJWKSet>>();

/** The provider's public keys, cached. Not getting them is no fault of the user's. */
function publishedKeys(url: string): JWTVerifyGetKey {
  const keySet = keySets.get(url) ?? createRemoteJWKSet(new URL(url));
  keySets.set(url, keySet);
  return (header, token) =>
    keySet(header, token).catch((error) => {
      if (error instanceof errors.JWKSNoMatchingKey) throw error;
      console.error('An identity provider did not send its keys.', error);
      throw new Refusal(503, 'provider_unreachable');
    });
}

const text = (claim: unknown) => (typeof claim === 'string' && claim ? claim : null);

/** Apple sends the flag as a text or a boolean. Facebook leaves it out: it only sends confirmed addresses. */
const confirmedEmail = ({ email, email_verified = true }: JWTPayload) =>
  String(email_verified) === 'true' ? text(email) : null;

// The browser's stand-in of the providers' login pages.
const STAND_IN = 'EdDSA';
const standIn = generateKeyPairSync('ed25519');

async function checkStandIn(token: string, provider: UserProvider): Promise<Identity | null> {
  if (!settings.identityStandIn) return null;
  const { payload } = await jwtVerify<Identity>(token, standIn.publicKey, validNow());
  return payload.provider === provider ? payload : null;
}

export const signIdentity = (identity: Identity): Promise<string> =>
  new SignJWT({ ...identity })
    .setProtectedHeader({ alg: STAND_IN, typ: 'JWT' })
    .setExpirationTime(clock.now() + 600)
    .sign(standIn.privateKey);
