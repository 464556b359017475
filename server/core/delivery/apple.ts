import type { KeyObject } from 'node:crypto';
import { SignJWT } from 'jose';
import type { PushPayload } from '../../../contract/index.ts';
import { clock } from '../clock.ts';
import { cachedFor, http2Client, KEPT_FOR_PHONE, pushOutcome, type Outcome } from './pushProtocol.ts';

export interface AppleKey {
  key: KeyObject;
  keyId: string;
  teamId: string;
}

/** Apple accepts a token for an hour, and refuses a server that makes new ones within twenty minutes. */
const TOKEN_LIFE = 40 * 60_000;
/** Serves the apps that Xcode has installed. */
export const SANDBOX = 'https://api.sandbox.push.apple.com';
/** A file of the app. */
const SOUND = 'table_tennis_bounce.mp3';

/** What the system shows, and beside it the data that the app reads after a tap. */
const withAlert = (data: PushPayload): object => ({
  aps: {
    alert: { title: data.zm_title, body: data.zm_body },
    badge: Number(data.badge),
    sound: SOUND,
    'thread-id': data.zm_context,
    // Wakes the app in the background, so that the chat is loaded when it opens.
    ...(data.task && { 'content-available': 1 }),
  },
  ...data,
});

/** Pushes to iPhones by Apple's HTTP/2 protocol. `app` is the bundle id. */
export function applePushes(
  { key, keyId, teamId }: AppleKey,
  app: string,
  url = 'https://api.push.apple.com',
) {
  const { post, close } = http2Client(url);
  const token = cachedFor(TOKEN_LIFE, () =>
    new SignJWT().setProtectedHeader({ alg: 'ES256', kid: keyId }).setIssuer(teamId).setIssuedAt().sign(key),
  );
  return {
    close,
    async send(phone: string, data: PushPayload): Promise<Outcome> {
      const headers = {
        authorization: `bearer ${await token()}`,
        'apns-topic': app,
        'apns-push-type': 'alert',
        'apns-priority': 10,
        'apns-expiration': clock.now() + KEPT_FOR_PHONE,
      };
      const path = `/3/device/${encodeURIComponent(phone)}`;
      return pushOutcome(await post(path, headers, JSON.stringify(withAlert(data))));
    },
  };
}
