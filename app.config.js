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

module.exports = ({ config }) => withOwnNetwork(withFacebook(config));
