/** Bundles another entry in place of the app, with everything else as the app has it. */
module.exports = (entry) => {
  const config = require('../metro.config');
  const { resolveRequest } = config.resolver;
  config.resolver.resolveRequest = (context, name, platform) => {
    const isEntry = context.originModulePath.endsWith('/.') && /^\.\/index(\.ts)?$/.test(name);
    return resolveRequest(context, isEntry ? entry : name, platform);
  };
  return config;
};
