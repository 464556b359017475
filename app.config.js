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

const TRACKING_REASON = {
  en: 'Zumaro uses this to show you more relevant ads.',
  vi: 'Zumaro dùng thông tin này để hiện quảng cáo hợp với bạn hơn.',
};

/** Network ads, and the tracking prompt that comes with them, are built in only with both app ids. */
function withAds(config) {
  const androidAppId = process.env.EXPO_PUBLIC_ADMOB_ANDROID_APP_ID;
  const iosAppId = process.env.EXPO_PUBLIC_ADMOB_IOS_APP_ID;
  if (!androidAppId || !iosAppId) return config;
  const locales = Object.entries(config.locales).map(([language, texts]) => [
    language,
    { ...texts, ios: { ...texts.ios, NSUserTrackingUsageDescription: TRACKING_REASON[language] } },
  ]);
  return {
    ...config,
    locales: Object.fromEntries(locales),
    plugins: [
      ...config.plugins,
      ['react-native-google-mobile-ads', { androidAppId, iosAppId, delayAppMeasurementInit: true }],
      ['expo-tracking-transparency', { userTrackingPermission: TRACKING_REASON.en }],
    ],
  };
}

module.exports = ({ config }) => withOwnNetwork(withAppLinks(withFacebook(withAds(config))));
