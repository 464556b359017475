/** Bundles another entry in place of the app. Its texts are not split by language, so it need not wait for them. */
module.exports = (entry) => {
  const config = require('../metro.config');
  config.resolver.resolveRequest = (context, name, platform) => {
    const isEntry = context.originModulePath.endsWith('/.') && /^\.\/index(\.ts)?$/.test(name);
    return context.resolveRequest(context, isEntry ? entry : name, platform);
  };
  return config;
};
