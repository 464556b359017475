import { createPublicKey, type JsonWebKeyInput, type KeyObject } from 'node:crypto';
import { Refusal } from '../http/errors.ts';

const HOUR = 3_600_000;
/** How soon an unknown key id or a failure may cause another request. Anybody can send such an id. */
const COOLDOWN = 30_000;
const TIMEOUT = 5000;

interface KeySet {
  requestedAt: number;
  /** By their id. */
  keys: Promise<Map<string, KeyObject>>;
}
const keySets = new Map<string, KeySet>();

async function load(url: string): Promise<Map<string, KeyObject>> {
  const reply = await fetch(url, { signal: AbortSignal.timeout(TIMEOUT) });
  if (!reply.ok) throw new Error(`${url} responds with ${reply.status}`);
  const { keys } = (await reply.json()) as { keys: (JsonWebKeyInput['key'] & { kid: string })[] };
  const signing = keys.filter(({ kty }) => kty === 'RSA');
  return new Map(signing.map((key) => [key.kid, createPublicKey({ key, format: 'jwk' })]));
}

async function isOutdated({ requestedAt, keys }: KeySet, id: string): Promise<boolean> {
  const age = Date.now() - requestedAt;
  return age > HOUR || (age > COOLDOWN && !(await keys.catch(() => null))?.has(id));
}

/** A key of the set (JWKS) at this URL. Providers replace their keys from time to time, without notice. */
export async function publishedKey(url: string, id: string): Promise<KeyObject | undefined> {
  const known = keySets.get(url);
  if ((!known || (await isOutdated(known, id))) && keySets.get(url) === known) {
    const keys = load(url);
    keys.catch((error) => console.error('An identity provider did not send its keys.', error));
    keySets.set(url, { requestedAt: Date.now(), keys });
  }
  try {
    return (await keySets.get(url)!.keys).get(id);
  } catch {
    throw new Refusal(503, 'provider_unreachable');
  }
}
