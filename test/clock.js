/**
 * The demo data is seeded relative to the current time, so what a test finds in it would depend on the
 * weekday and hour of the run. Tests therefore all start at one fixed time, from which the clock runs on as
 * usual. `TEST_TIME=2027-03-02T03:00Z` chooses another.
 */
const DEFAULT_TIME = '2026-12-19T18:10Z';

/** Computed by the first process and inherited by its workers and back ends, so that they all agree. */
process.env.TEST_CLOCK_OFFSET ??= String(Date.parse(process.env.TEST_TIME ?? DEFAULT_TIME) - Date.now());
const offset = Number(process.env.TEST_CLOCK_OFFSET);

/** Moves `Date` by some milliseconds and leaves timers alone. It is also sent to browsers, so it must be self-contained. */
function shiftDate(by) {
  const realNow = Date.now;
  const now = () => realNow() + by;
  Date.now = now;
  globalThis.Date = new Proxy(Date, {
    construct: (RealDate, args, target) => Reflect.construct(RealDate, args.length ? args : [now()], target),
  });
}

shiftDate(offset);

/** A script that moves a browser's clock. Several of them add up. */
const clockShift = (milliseconds) => `(${shiftDate})(${milliseconds})`;

module.exports = { browserClock: clockShift(offset), clockShift };
