const {
  AndroidConfig,
  withAndroidManifest,
  withEntitlementsPlist,
  withMainActivity,
  withPodfile,
  withSettingsGradle,
} = require('expo/config-plugins');

/** The installed app's id on both systems. Nobody can sign or publish an app with the id in `app.json`. */
function withAppId(config) {
  const id = process.env.APP_ID;
  if (!id) return config;
  return {
    ...config,
    ios: { ...config.ios, bundleIdentifier: id },
    android: { ...config.android, package: id },
  };
}

/** A free Apple team may not sign apps that use these services. */
const PAID_ENTITLEMENTS = [
  'aps-environment',
  'com.apple.developer.applesignin',
  'com.apple.developer.associated-domains',
];
function withFreeAppleTeam(config) {
  if (process.env.FREE_APPLE_TEAM !== '1') return config;
  return withEntitlementsPlist(
    { ...config, ios: { ...config.ios, usesAppleSignIn: false } },
    (entitlements) => {
      for (const name of PAID_ENTITLEMENTS) delete entitlements.modResults[name];
      return entitlements;
    },
  );
}

/** Without a key, Google's maps end the app. So it only offers the map if it was built with one. */
function withAndroidMap(config) {
  const androidGoogleMapsApiKey = process.env.ANDROID_MAPS_API_KEY;
  if (!androidGoogleMapsApiKey) return config;
  return {
    ...config,
    extra: { ...config.extra, hasAndroidMap: true },
    plugins: [...config.plugins, ['react-native-maps', { androidGoogleMapsApiKey }]],
  };
}

/** Gradle and Xcode bundle a release with this command. Without an address, it would look for the back end on the phone. */
function withServer(config) {
  const { argv, env } = process;
  const isRelease = argv.includes('export:embed') && argv[argv.indexOf('--dev') + 1] === 'false';
  if (isRelease && !env.EXPO_PUBLIC_API_BASE_URL)
    throw new Error(
      'Set EXPO_PUBLIC_API_BASE_URL to the REST service, such as https://play.example.com/api: an app for others needs it.',
    );
  return config;
}

/** Without Firebase's file, Android phones get no address for pushes. */
function withFirebase(config) {
  const googleServicesFile = process.env.GOOGLE_SERVICES_FILE;
  return googleServicesFile ? { ...config, android: { ...config.android, googleServicesFile } } : config;
}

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

/** Android restores an app, or opens it from the recent ones, with the link that once launched it. */
function withoutOldLinks(config) {
  return withMainActivity(config, (activity) => {
    const { contents } = activity.modResults;
    activity.modResults.contents = contents.replace(
      /^( *)super\.onCreate\(/m,
      `$1val isRecent = (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
$1if (savedInstanceState != null || isRecent) intent.data = null
$&`,
    );
    return activity;
  });
}

const TRACKING_REASON = {
  en: 'Zumaro uses this to show you more relevant ads.',
  vi: 'Zumaro dùng thông tin này để hiện quảng cáo hợp với bạn hơn.',
};

/** Apple asks why an app includes the tracking prompt, so it is left out with the ads. */
function withoutTracking(config) {
  const exclude = "['expo-tracking-transparency']";
  const withoutPod = withPodfile(config, (podfile) => {
    const { contents } = podfile.modResults;
    podfile.modResults.contents = contents.replace(/use_expo_modules!$/m, `$&(exclude: ${exclude})`);
    return podfile;
  });
  return withSettingsGradle(withoutPod, (gradle) => {
    const { contents } = gradle.modResults;
    gradle.modResults.contents = contents.replace(
      'expoAutolinking.useExpoModules()',
      `expoAutolinking.exclude = ${exclude}\n$&`,
    );
    return gradle;
  });
}

/** Network ads, and the tracking prompt that comes with them, are built in only with both app ids. */
function withAds(config) {
  const androidAppId = process.env.EXPO_PUBLIC_ADMOB_ANDROID_APP_ID;
  const iosAppId = process.env.EXPO_PUBLIC_ADMOB_IOS_APP_ID;
  if (!androidAppId || !iosAppId) return withoutTracking(config);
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

const plugins = [
  withServer,
  withAppId,
  withAds,
  withAndroidMap,
  withFirebase,
  withFacebook,
  withAppLinks,
  withoutOldLinks,
  withOwnNetwork,
  withFreeAppleTeam,
];
module.exports = ({ config }) => plugins.reduce((done, plugin) => plugin(done), config);
