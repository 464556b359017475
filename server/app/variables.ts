/*
 * Answers the app's requests for configuration variables. The values are computed anew for each
 * request from the settings and the site's root address, then overlaid with overrides kept in
 * memory. Only the variables asked for are returned, or a default set when none are named.
 */
import { IdentityIssuer, InitVariables, UserProvider, type ServerVariable } from '../../contract/index.ts';
import { forgetWithDatabase } from '../core/data/db.ts';
import { settings } from '../core/settings.ts';
import { siteRoot } from '../core/http/site.ts';

/** Monday to Saturday, 9 to 18 o'clock in the user's town. */
const SUPPORT_TIME = [1, 2, 3, 4, 5, 6].map((weekday) => ({
  weekday,
  start: 32400,
  end: 64800,
}));

/** Values that a test or an operator has overridden. */
const overrides = new Map<string, string>();
forgetWithDatabase(() => overrides.clear());
/**
 * Null removes an override, which brings the usual value back rather than hiding the variable.
 */
export function overrideVariables(values: Record<string, string | null>): void {
  for (const [key, value] of Object.entries(values))
    if (value == null) overrides.delete(key);
    else overrides.set(key, String(value));
}

function identityIssuers(): string {
  const { identityIssuers: accepted, identityStandIn } = settings;
  // Providers that are not accepted leave falsy entries, which the filter removes; join() then
  // separates the rest with commas.
  return [
    accepted[UserProvider.AppleId] && IdentityIssuer.Apple,
    accepted[UserProvider.Facebook] && IdentityIssuer.Facebook,
    identityStandIn && IdentityIssuer.StandIn,
  ]
    .filter(Boolean)
    .join();
}

/**
 * Replacing the leading `http` with `ws` also turns `https` into `wss`. The ad unit ids are spread
 * last and win over an equal name.
 */
function usual(): Partial<Record<ServerVariable, string>> {
  const root = siteRoot();
  return {
    VERSION: settings.version,
    ENVIRONMENT: settings.environment,
    WWW_ROOT: root,
    MEDIA_ROOT: `${root}/pictures`,
    ASSETS_ROOT: `${root}/site`,
    MQTT_URI: `${root.replace(/^http/, 'ws')}/live`,
    MQTT_CLIENT_USER: settings.mqttUser,
    MQTT_CLIENT_PWD: settings.mqttPassword,
    CUSTOMER_SUPPORT_TIME: JSON.stringify(SUPPORT_TIME),
    DUPR_LOGIN_ENDPOINT: `${root}/dupr/login`,
    DUPR_CLUB_ID: settings.duprClubId,
    GIPHY_API_KEY: settings.giphyKey,
    IDENTITY_ISSUERS: identityIssuers(),
    ...settings.adUnitIds,
  };
}

/** A variable without a value is left out. */
export function serverVariables(keys: readonly string[]): Record<string, string> {
  // Overrides come last so that they win.
  const values = { ...usual(), ...Object.fromEntries(overrides) } as Record<string, string | undefined>;
  const asked = keys.length ? keys : InitVariables;
  return Object.fromEntries(
    asked.flatMap((key) => {
      // Without the own-property test, a key such as `toString` would find an inherited function.
      const value = Object.hasOwn(values, key) ? values[key] : undefined;
      return value == null ? [] : [[key, value] as const];
    }),
  );
}
