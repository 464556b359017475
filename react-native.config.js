const hasAdIds = process.env.EXPO_PUBLIC_ADMOB_ANDROID_APP_ID && process.env.EXPO_PUBLIC_ADMOB_IOS_APP_ID;
const unlinked = { platforms: { android: null, ios: null } };

// The ad network's native SDK crashes an app that starts without its app id, so it is linked only with one.
module.exports = {
  dependencies: hasAdIds ? {} : { 'react-native-google-mobile-ads': unlinked },
};
