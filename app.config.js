/** Facebook's login page comes back by a scheme that holds the app's number there. */
module.exports = ({ config }) => {
  const facebookApp = process.env.EXPO_PUBLIC_FACEBOOK_APP_ID;
  return facebookApp ? { ...config, scheme: [config.scheme, `fb${facebookApp}`] } : config;
};
