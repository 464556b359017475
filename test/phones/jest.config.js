/**
 * The tests of the phone side: `npm run test:phones`. Unlike the unit tests, they resolve `src/platform` to the phone
 * files and fake only the native modules beneath it.
 */
const { join } = require('node:path');
const unit = require('../../jest.config');

const rootDir = join(__dirname, '..', '..');
const moduleNameMapper = Object.fromEntries(
  Object.entries(unit.moduleNameMapper).filter(([pattern]) => !pattern.startsWith('^~/platform/')),
);

function phone(platform) {
  const { haste, moduleFileExtensions, setupFiles, transform } = require(`jest-expo/${platform}/jest-preset`);
  return {
    displayName: platform,
    rootDir,
    haste,
    moduleFileExtensions,
    moduleNameMapper,
    resolver: '<rootDir>/test/phones/resolver.js',
    setupFiles: [
      '<rootDir>/test/clock.js',
      ...setupFiles,
      'react-native-gesture-handler/jestSetup',
      '@shopify/flash-list/jestSetup',
      '<rootDir>/test/phones/nativeModules.ts',
    ],
    testEnvironment: unit.testEnvironment,
    testMatch: ['<rootDir>/test/phones/*.phone.ts'],
    transform: { ...unit.transform, ...transform },
    // Babel must turn the sheets' handlers into worklets, as it does in the bundle.
    transformIgnorePatterns: unit.transformIgnorePatterns.map((each) => each.replace('(?!', '(?!@gorhom|')),
  };
}

const prebuild = {
  displayName: 'prebuild',
  rootDir,
  testMatch: ['<rootDir>/test/phones/prebuild.ts'],
  transform: unit.transform,
};

module.exports = {
  rootDir,
  testTimeout: 1_800_000,
  workerGracefulExitTimeout: unit.workerGracefulExitTimeout,
  workerIdleMemoryLimit: unit.workerIdleMemoryLimit,
  projects: [phone('ios'), phone('android'), prebuild],
};
