import type { KeyObject } from 'node:crypto';
import { SignJWT } from 'jose';
import type { PushPayload } from '../../../contract/index.ts';
import { cachedFor, http2Client, KEPT_FOR_PHONE, pushOutcome, type Outcome } from './pushProtocol.ts';

/** Of a service account. */
export interface FirebaseKey {
  project: string;
  email: string;
  key: KeyObject;
  tokenUrl: string;
}

/** Google's access tokens are valid for an hour. */
const TOKEN_LIFE = 50 * 60_000;
const SCOPE = 'https://www.googleapis.com/auth/firebase.messaging';

async function accessToken({ email, key, tokenUrl }: FirebaseKey): Promise<string> {
  const assertion = await new SignJWT({ scope: SCOPE })
    .setProtectedHeader({ alg: 'RS256' })
    .setIssuer(email)
    .setAudience(tokenUrl)
    .setIssuedAt()
    .setExpirationTime('1h')
    .sign(key);
  const { origin, pathname } = new URL(tokenUrl);
  const { post, close } = http2Client(origin);
  const form = new URLSearchParams({ grant_type: 'urn:ietf:params:oauth:grant-type:jwt-bearer', assertion });
  const headers = { 'content-type': 'application/x-www-form-urlencoded' };
  const { status, text } = await post(pathname, headers, String(form)).finally(close);
  if (status !== 200) throw new Error(`sign-in ${status}`);
  return (JSON.parse(text) as { access_token: string }).access_token;
}

/** Pushes to Android phones by Firebase's HTTP v1 protocol. */
export function firebasePushes(key: FirebaseKey, url = 'https://fcm.googleapis.com') {
  const { post, close } = http2Client(url);
  const token = cachedFor(TOKEN_LIFE, () => accessToken(key));
  return {
    close,
    /** Data only: with a "notification" Android would show it by itself, and not wake the app. */
    async send(phone: string, data: PushPayload): Promise<Outcome> {
      const headers = { authorization: `Bearer ${await token()}`, 'content-type': 'application/json' };
      const android = { priority: 'HIGH', ttl: `${KEPT_FOR_PHONE}s` };
      const body = JSON.stringify({ message: { token: phone, data, android } });
      return pushOutcome(await post(`/v1/projects/${key.project}/messages:send`, headers, body));
    },
  };
}
