const config = require('../../metro.config');

/** Bundles this folder in place of the app, with everything else as the app has it. */
config.resolver.resolveRequest = (context, name, platform) => {
  const isEntry = context.originModulePath.endsWith('/.') && /^\.\/index(\.ts)?$/.test(name);
  return context.resolveRequest(context, isEntry ? './test/kit/index.ts' : name, platform);
};
module.exports = config;
