const { TestEnvironment } = require('jest-expo/src/preset/nativeEnvironment');

/** What the app still means to do when a test file ends, such as saving a copy in a moment, keeps no process waiting. */
module.exports = class extends TestEnvironment {
  timers = [];

  async setup() {
    await super.setup();
    const start = this.global.setTimeout;
    const keep = (...timer) => this.timers[this.timers.push(start(...timer)) - 1];
    this.global.setTimeout = Object.assign(keep, start);
  }

  async teardown() {
    this.timers.forEach(clearTimeout);
    await super.teardown();
  }
};
