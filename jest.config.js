const preset = require('jest-expo/jest-preset');

/** These come as ES modules only: let Babel turn them. */
const modules = [
  '@shopify/flash-list',
  'mobx',
  'aedes/',
  'cookie/',
  'htmlparser2',
  'jose',
  'domhandler',
  'domutils',
  'dom-serializer',
  'domelementtype',
  'entities',
];

module.exports = {
  ...preset,
  testEnvironment: '<rootDir>/test/environment.js',
  setupFiles: ['<rootDir>/test/clock.js', ...preset.setupFiles],
  // Includes compiling the app and starting a back end, on a busy machine.
  testTimeout: 180_000,
  // Workers that have loaded the app a hundred times take more than the usual half second to tidy up.
  workerGracefulExitTimeout: 10_000,
  // Workers keep what they have compiled. New ones halve the memory, for 4 % of the time.
  workerIdleMemoryLimit: '500MB',
  testMatch: ['<rootDir>/**/*.test.ts?(x)'],
  // The browser's side of the platform needs no native code, so every test can stand on it. The first pattern that
  // fits holds, and the preset brings one for "~/".
  moduleNameMapper: {
    '^~/platform/([^/]+)$': ['<rootDir>/src/platform/$1/index.web', '<rootDir>/src/platform/$1/index'],
    ...preset.moduleNameMapper,
    '^~/(.*)$': '<rootDir>/src/$1',
    '^contract$': '<rootDir>/contract/index.ts',
    '^contract/(.*)$': '<rootDir>/contract/$1',
  },
  transform: {
    ...preset.transform,
    // The preset knows the other kinds of assets.
    '\\.(lottie|woff2)$': require.resolve('jest-expo/src/preset/assetFileTransformer'),
  },
  transformIgnorePatterns: preset.transformIgnorePatterns.map((p) =>
    p.replace('(?!', `(?!${modules.join('|')}|`),
  ),
};
