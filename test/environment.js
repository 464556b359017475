const { TestEnvironment } = require('jest-expo/src/preset/nativeEnvironment');

/** Timers still pending when a test file ends, such as a debounced save, must not keep the process alive. */
module.exports = class extends TestEnvironment {
  timers = [];

  async setup() {
    await super.setup();
    const start = this.global.setTimeout;
    const keep = (...timer) => this.timers[this.timers.push(start(...timer)) - 1];
    this.global.setTimeout = Object.assign(keep, start);

    // Fake timers would start at the real time, not at that of `clock.js`.
    const useFakeTimers = this.fakeTimersModern.useFakeTimers.bind(this.fakeTimersModern);
    this.fakeTimersModern.useFakeTimers = (config) =>
      useFakeTimers({ now: Date.now() + Number(this.global.process.env.TEST_CLOCK_OFFSET), ...config });
  }

  async teardown() {
    this.timers.forEach(clearTimeout);
    await super.teardown();
  }
};
