const { TestEnvironment } = require('jest-expo/src/preset/nativeEnvironment');
const { startProcess } = require('../tools/backEnd.ts');

/** One for all test files of a jest worker, since starting takes longer than resetting. */
let backEnd;

/** Timers still pending when a test file ends, such as a debounced save, must not keep the process alive. */
module.exports = class extends TestEnvironment {
  timers = [];

  async setup() {
    await super.setup();
    const start = this.global.setTimeout;
    const keep = (...timer) => this.timers[this.timers.push(start(...timer)) - 1];
    this.global.setTimeout = Object.assign(keep, start);

    this.global.startSharedBackEnd = async () => {
      // The next files inherit this clock, so that they agree with the back end.
      process.env.TEST_CLOCK_OFFSET = this.global.process.env.TEST_CLOCK_OFFSET;
      backEnd ??= startProcess('empty');
      const { url, unref } = await backEnd;
      unref();
      return url;
    };

    // Fake timers would start at the real time, not at that of `clock.js`.
    const useFakeTimers = this.fakeTimersModern.useFakeTimers.bind(this.fakeTimersModern);
    this.fakeTimersModern.useFakeTimers = (config) =>
      useFakeTimers({ now: Date.now() + Number(this.global.process.env.TEST_CLOCK_OFFSET), ...config });
  }

  /** A page says little about a refused request, so a failed test lists them. */
  async handleTestEvent({ name, error }) {
    if (name === 'test_start') this.global.refusedRequests = [];
    if (name !== 'test_fn_failure' || !error?.stack || !this.global.refusedRequests.length) return;
    const list = ['The server refused:', ...this.global.refusedRequests].join('\n  ');
    error.stack = error.stack.replace(error.message, (message) => `${message}\n\n${list}`);
  }

  async teardown() {
    this.timers.forEach(clearTimeout);
    await super.teardown();
  }
};
