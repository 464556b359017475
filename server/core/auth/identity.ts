import { generateKeyPairSync, hash, sign, verify, type KeyObject } from 'node:crypto';
import type { UserProvider } from '../../../contract/index.ts';
import { clock } from '../clock.ts';
import { settings } from '../settings.ts';
import { publishedKey } from './publishedKeys.ts';

export interface Identity {
  provider: UserProvider;
  external_id: string;
  name: string | null;
  email: string | null;
}

interface Token {
  header: { alg?: string; kid?: string };
  claims: Record<string, unknown>;
  isSignedBy(key: KeyObject, digest: string | null): boolean;
}

/** Decodes a JSON Web Token. Nothing in it can be trusted before its signature is verified. */
function decode(token: string): Token | null {
  const [header, claims, signature, more] = token.split('.');
  if (!header || !claims || !signature || more != null) return null;
  const read = (part: string) => JSON.parse(Buffer.from(part, 'base64url').toString()) ?? {};
  try {
    return {
      header: read(header),
      claims: read(claims),
      isSignedBy: (key, digest) =>
        verify(digest, Buffer.from(`${header}.${claims}`), key, Buffer.from(signature, 'base64url')),
    };
  } catch {
    return null;
  }
}

/**
 * Returns null unless the provider issued this token to our app, for the sign-in that chose this nonce. The provider
 * was sent only the nonce's hash, so a stolen token is useless.
 */
export async function checkIdentity(
  token: string,
  provider: UserProvider,
  nonce: string | null,
): Promise<Identity | null> {
  const decoded = decode(token);
  if (!decoded || !(Number(decoded.claims.exp) > clock.now())) return null;
  const { header, claims, isSignedBy } = decoded;
  if (header.alg === 'EdDSA')
    return settings.identityStandIn && isSignedBy(standIn.publicKey, null) && claims.provider === provider
      ? (claims as unknown as Identity)
      : null;

  const issuer = settings.identityIssuers[provider];
  if (!issuer || !nonce || header.alg !== 'RS256' || !header.kid) return null;
  if (claims.iss !== issuer.url || claims.aud !== issuer.appId || claims.nonce !== hash('sha256', nonce))
    return null;
  const key = await publishedKey(issuer.keysUrl, header.kid);
  if (!key || !isSignedBy(key, 'sha256') || typeof claims.sub !== 'string') return null;
  const text = (claim: unknown) => (typeof claim === 'string' && claim ? claim : null);
  // Apple sends this flag as a text or a boolean. Facebook leaves it out: it only sends confirmed addresses.
  const isUnverified = String(claims.email_verified ?? true) !== 'true';
  return {
    provider,
    external_id: claims.sub,
    name: text(claims.name),
    email: isUnverified ? null : text(claims.email),
  };
}

/** Signs for the browser's stand-in of the providers' login pages. */
const standIn = generateKeyPairSync('ed25519');
const STAND_IN_VALID = 600;

export function signIdentity(identity: Identity): string {
  const encode = (part: object) => Buffer.from(JSON.stringify(part)).toString('base64url');
  const claims = { ...identity, exp: clock.now() + STAND_IN_VALID };
  const text = `${encode({ alg: 'EdDSA', typ: 'JWT' })}.${encode(claims)}`;
  return `${text}.${sign(null, Buffer.from(text), standIn.privateKey).toString('base64url')}`;
}
