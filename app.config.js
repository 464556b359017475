const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

/** Facebook's login page comes back by a scheme that holds the app's number there. */
function withFacebook(config) {
  const app = process.env.EXPO_PUBLIC_FACEBOOK_APP_ID;
  return app ? { ...config, scheme: [config.scheme, `fb${app}`] } : config;
}

/** Android lets a finished app talk encrypted only, which a back end in one's own network cannot. */
function withOwnNetwork(config) {
  if (!process.env.EXPO_PUBLIC_API_BASE_URL?.startsWith('http:')) return config;
  return withAndroidManifest(config, (manifest) => {
    const app = AndroidConfig.Manifest.getMainApplicationOrThrow(manifest.modResults);
    app.$['android:usesCleartextTraffic'] = 'true';
    return manifest;
  });
}

/** Shared links of the site open the app. Both systems verify this over HTTPS, by the files of `server/core/http/appLinks.ts`. */
function withAppLinks(config) {
  const site = process.env.EXPO_PUBLIC_WEB_BASE_URL || process.env.EXPO_PUBLIC_API_BASE_URL;
  if (!site?.startsWith('https:')) return config;
  const { hostname: host } = new URL(site);
  const data = config.extra.sharedLinkPrefixes.map((pathPrefix) => ({ scheme: 'https', host, pathPrefix }));
  const filter = { action: 'VIEW', autoVerify: true, category: ['BROWSABLE', 'DEFAULT'], data };
  return {
    ...config,
    ios: { ...config.ios, associatedDomains: [`applinks:${host}`] },
    android: { ...config.android, intentFilters: [filter] },
  };
}

module.exports = ({ config }) => withOwnNetwork(withAppLinks(withFacebook(config)));
