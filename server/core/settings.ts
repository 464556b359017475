import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { UserProvider } from '../../contract/index.ts';
import { StartupError } from './StartupError.ts';

/** In the app's tests Babel leaves import.meta empty. They run from the project root. */
export const root = import.meta.dirname ? join(import.meta.dirname, '..', '..') : process.cwd();

/** Public, so a demo world that uses it is open to this machine only. */
export const DEVELOPMENT_PASSWORD = 'let-us-play';

/** An identity provider (OpenID Connect) that the server accepts. */
interface Issuer {
  /** The "iss" claim of its tokens. */
  url: string;
  keysUrl: string;
  /** The "aud" claim: the app's id with the provider. */
  appId: string;
}

export interface Settings {
  port: number;
  host: string;
  /** A file, or ":memory:". */
  db: string;
  /** Replace the database with a new one. */
  fresh: boolean;
  /** What a new database is seeded with: the demo world or nothing. */
  world: 'full' | 'empty';
  demoPassword: string;
  /** The development endpoints under /api/dev. */
  devEndpoints: boolean;
  /** Signs provider identities for the browser's sign-in stand-in. */
  identityStandIn: boolean;
  /** The providers that the app can sign in with. */
  identityIssuers: Partial<Record<UserProvider, Issuer>>;
  /** The id of the installed app, on both systems. */
  appId: string;
  environment: 'local' | 'staging' | 'production';
  /** The site's external base URL. If unset, it is derived from each request. */
  publicUrl: string | null;
  /** The reverse proxies whose X-Forwarded-For header is trusted. */
  trustedProxies: string;
  mqttUser: string;
  mqttPassword: string;
  giphyKey: string;
  /** The ad network's unit ids, by the name of their variable. */
  adUnitIds: Record<string, string | undefined>;
  duprClubId: string;
  /** Serve the built web app too. */
  webApp: boolean;
  /** The folder of the web build, relative to the project root. */
  webRoot: string;
  /** The Apple team that signs the iOS app. Unset: shared links open in the browser. */
  appleTeamId: string;
  /**
   * SHA-256 fingerprints of the certificates that sign the Android app. None: shared links open in the
   * browser.
   */
  androidFingerprints: string[];
  /** The bundler's port in development, otherwise 0. */
  metroPort: number;
  /** The mail server. Unset: no emails are sent. */
  smtpUrl: string;
  /** The sender of emails, whose mailbox the staff read. */
  mailFrom: string;
  /** The address that gets what users report. */
  feedbackTo: string;
  /** The key file of a Firebase service account. Unset: no pushes to Android phones. */
  firebaseKey: string;
  /** The key file for Apple's push service. Unset: no pushes to iPhones. */
  applePushKey: string;
  applePushKeyId: string;
  /** For apps that Xcode has installed, which Apple serves separately. */
  applePushSandbox: boolean;
  log: boolean;
  version: string;
}

const { version, ios } = (
  JSON.parse(readFileSync(join(root, 'app.json'), 'utf8')) as {
    expo: { version: string; ios: { bundleIdentifier: string } };
  }
).expo;

export const settings: Settings = {
  port: 8080,
  host: '127.0.0.1',
  db: ':memory:',
  fresh: false,
  world: 'empty',
  demoPassword: DEVELOPMENT_PASSWORD,
  devEndpoints: false,
  identityStandIn: true,
  identityIssuers: {},
  appId: ios.bundleIdentifier,
  environment: 'local',
  publicUrl: null,
  trustedProxies: '',
  mqttUser: 'zumaro',
  mqttPassword: 'live',
  giphyKey: '',
  adUnitIds: {},
  duprClubId: '1000000001',
  webApp: false,
  webRoot: 'dist/web',
  appleTeamId: '',
  androidFingerprints: [],
  metroPort: 0,
  smtpUrl: '',
  mailFrom: '',
  feedbackTo: '',
  firebaseKey: '',
  applePushKey: '',
  applePushKeyId: '',
  applePushSandbox: false,
  log: false,
  version,
};

type Variables = Record<string, string | undefined>;

function identityIssuers({ APP_ID, EXPO_PUBLIC_FACEBOOK_APP_ID }: Variables) {
  const issuers: Settings['identityIssuers'] = {};
  if (APP_ID) {
    const url = 'https://appleid.apple.com';
    issuers[UserProvider.AppleId] = { url, keysUrl: `${url}/auth/keys`, appId: APP_ID };
  }
  if (EXPO_PUBLIC_FACEBOOK_APP_ID) {
    const url = 'https://www.facebook.com';
    const keysUrl = `${url}/.well-known/oauth/openid/jwks/`;
    issuers[UserProvider.Facebook] = { url, keysUrl, appId: EXPO_PUBLIC_FACEBOOK_APP_ID };
  }
  return issuers;
}

/** A variable without a value counts as unset. */
export function fromEnvironment(variables: Variables = process.env): Partial<Settings> {
  const env: Variables = Object.fromEntries(Object.entries(variables).filter(([, value]) => value));
  const environment = (env.ENVIRONMENT ?? 'local') as Settings['environment'];
  return {
    port: Number(env.PORT ?? 8080),
    host: env.HOST ?? '127.0.0.1',
    db: env.DB ?? join(root, 'data', 'zumaro.sqlite'),
    fresh: env.FRESH === '1',
    world: (env.WORLD ?? 'full') as Settings['world'],
    demoPassword: env.DEMO_PASSWORD ?? DEVELOPMENT_PASSWORD,
    devEndpoints: env.DEV_ENDPOINTS === '1',
    identityStandIn: env.IDENTITY_STAND_IN ? env.IDENTITY_STAND_IN === '1' : environment === 'local',
    identityIssuers: identityIssuers(env),
    appId: env.APP_ID || settings.appId,
    environment,
    publicUrl: env.PUBLIC_URL?.replace(/\/+$/, '') ?? null,
    trustedProxies: env.TRUSTED_PROXIES ?? '',
    mqttUser: env.MQTT_CLIENT_USER ?? settings.mqttUser,
    mqttPassword: env.MQTT_CLIENT_PWD ?? settings.mqttPassword,
    giphyKey: env.GIPHY_API_KEY ?? '',
    adUnitIds: Object.fromEntries(Object.entries(env).filter(([name]) => /^ADMOB_\w+_ID$/.test(name))),
    duprClubId: env.DUPR_CLUB_ID ?? settings.duprClubId,
    webApp: true,
    webRoot: env.WEB_ROOT ?? settings.webRoot,
    appleTeamId: env.APPLE_TEAM_ID ?? '',
    androidFingerprints: env.ANDROID_CERT_FINGERPRINTS?.match(/[^,\s]+/g) ?? [],
    metroPort: Number(env.METRO_PORT ?? 0),
    smtpUrl: env.SMTP_URL ?? '',
    mailFrom: env.MAIL_FROM ?? '',
    feedbackTo: env.FEEDBACK_TO ?? '',
    firebaseKey: env.FIREBASE_KEY ?? '',
    applePushKey: env.APPLE_PUSH_KEY ?? '',
    applePushKeyId: env.APPLE_PUSH_KEY_ID ?? '',
    applePushSandbox: env.APPLE_PUSH_SANDBOX === '1',
    log: env.LOG !== '0',
  };
}

const LOOPBACK = new Set(['127.0.0.1', '::1', 'localhost']);

export function checkSettings(): void {
  const { environment, port, publicUrl, world } = settings;
  if (!Number.isInteger(port) || port < 0 || port > 65_535)
    throw new StartupError('Set PORT to a number from 1 to 65535, or to 0 for any free port.');
  if (!['full', 'empty'].includes(world)) throw new StartupError('Set WORLD to full or empty.');
  if (!['local', 'staging', 'production'].includes(environment))
    throw new StartupError('Set ENVIRONMENT to local, staging or production.');
  if (publicUrl && !/^https?:\/\/[^\s/?#]+$/i.test(publicUrl))
    throw new StartupError('Set PUBLIC_URL to an address without a path, such as https://play.example.com.');
}

/** Whether the demo accounts, staff among them, would have the public password and be open to other machines. */
export function needsDemoPassword(): boolean {
  const { demoPassword, environment, host, publicUrl, trustedProxies } = settings;
  const isReachable = !LOOPBACK.has(host) || trustedProxies || publicUrl || environment !== 'local';
  return demoPassword === DEVELOPMENT_PASSWORD && Boolean(isReachable);
}
