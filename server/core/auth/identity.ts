import { generateKeyPairSync, sign, verify } from 'node:crypto';
import type { UserProvider } from '../../../contract/index.ts';

/** Simulates external identity providers: issues signed identity tokens, as they do. */
const { privateKey, publicKey } = generateKeyPairSync('ed25519');
const VALID = 600_000;

export interface Identity {
  provider: UserProvider;
  external_id: string;
  name: string | null;
  email: string | null;
}

const encode = (part: object) => Buffer.from(JSON.stringify(part)).toString('base64url');

export function signIdentity(identity: Identity): string {
  const text = `${encode({ alg: 'EdDSA', typ: 'JWT' })}.${encode({ ...identity, exp: Date.now() + VALID })}`;
  return `${text}.${sign(null, Buffer.from(text), privateKey).toString('base64url')}`;
}

/** Returns null unless the token has a valid signature and is less than ten minutes old. */
export function checkIdentity(token: string): Identity | null {
  const [header, claims, signed, more] = token.split('.');
  if (!header || !claims || !signed || more != null) return null;
  if (!verify(null, Buffer.from(`${header}.${claims}`), publicKey, Buffer.from(signed, 'base64url')))
    return null;
  const identity = JSON.parse(Buffer.from(claims, 'base64url').toString()) as Identity & { exp: number };
  return identity.exp > Date.now() ? identity : null;
}
