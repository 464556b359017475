import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { StartupError } from './StartupError.ts';

/** Babel, in the app's tests, leaves import.meta empty; those run at the root. */
export const root = import.meta.dirname ? join(import.meta.dirname, '..', '..') : process.cwd();

/** Known to everybody who reads this file, so a server that has it listens on this machine only. */
export const DEVELOPMENT_PASSWORD = 'let-us-play';

export interface Settings {
  port: number;
  host: string;
  /** A file, or ":memory:". */
  db: string;
  /** Replace the database by a new one. */
  fresh: boolean;
  /** What a new database holds: the demo world or nobody. */
  world: 'full' | 'empty';
  demoPassword: string;
  /** The development endpoints under /api/dev. */
  devEndpoints: boolean;
  /** Signs provider identities for the browser's sign-in stand-in. */
  identityStandIn: boolean;
  environment: 'local' | 'staging' | 'production';
  /** Where the site is reached from outside. Unset: by the address of the request. */
  publicUrl: string | null;
  /** The proxies in front of the server: what they say of a caller's address counts. Nobody else is believed. */
  trustedProxies: string;
  mqttUser: string;
  mqttPassword: string;
  giphyKey: string;
  /** The ad network's unit ids, by the name of their variable. */
  adUnitIds: Record<string, string | undefined>;
  duprClubId: string;
  /** Serve the built web app too. */
  webApp: boolean;
  /** The folder of the web build, from the project's root. */
  webRoot: string;
  /** The Apple team that signs the iOS app. Unset: shared links open in the browser. */
  appleTeamId: string;
  /** SHA-256 fingerprints of the certificates that sign the Android app. None: shared links open in the browser. */
  androidFingerprints: string[];
  /** The bundler's port while the app is being developed, else 0. */
  metroPort: number;
  log: boolean;
  version: string;
}

const version = (JSON.parse(readFileSync(join(root, 'app.json'), 'utf8')) as { expo: { version: string } })
  .expo.version;

export const settings: Settings = {
  port: 8080,
  host: '127.0.0.1',
  db: ':memory:',
  fresh: false,
  world: 'empty',
  demoPassword: DEVELOPMENT_PASSWORD,
  devEndpoints: false,
  identityStandIn: true,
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
  log: false,
  version,
};

export function fromEnvironment(env: NodeJS.ProcessEnv = process.env): Partial<Settings> {
  const environment = (env.ENVIRONMENT ?? 'local') as Settings['environment'];
  return {
    port: Number(env.PORT ?? 8080),
    host: env.HOST ?? '127.0.0.1',
    db: env.DB ?? join(root, 'data', 'zumaro.sqlite'),
    fresh: env.FRESH === '1',
    world: env.WORLD === 'empty' ? 'empty' : 'full',
    demoPassword: env.DEMO_PASSWORD ?? DEVELOPMENT_PASSWORD,
    devEndpoints: env.DEV_ENDPOINTS === '1',
    identityStandIn: env.IDENTITY_STAND_IN ? env.IDENTITY_STAND_IN === '1' : environment === 'local',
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
    log: env.LOG !== '0',
  };
}

const LOOPBACK = new Set(['127.0.0.1', '::1', 'localhost']);

export function refuseUnsafeSettings(): void {
  const { demoPassword, host, trustedProxies } = settings;
  if ((!LOOPBACK.has(host) || trustedProxies) && demoPassword === DEVELOPMENT_PASSWORD)
    throw new StartupError(
      'Set DEMO_PASSWORD to one of your own before others than this machine can come in.',
    );
}
