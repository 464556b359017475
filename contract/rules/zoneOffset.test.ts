/*
 * Compares the cached offsets with what Intl shows directly, then probes one transition from both
 * sides.
 */
import { offsetAt } from './zoneOffset.ts';

test.each(['America/New_York', 'Australia/Lord_Howe', 'Africa/Casablanca'])(
  'agrees with the platform through fifty years of %s',
  (timeZone) => {
    const clock = new Intl.DateTimeFormat('sv-SE', { timeZone, dateStyle: 'short', timeStyle: 'medium' });
    // A step is 13 days less 13 seconds. That is longer than a cache window, so each sample needs
    // a new one, and the time of day drifts too.
    for (let instant = Date.UTC(1996, 0) / 1000; instant < Date.UTC(2046, 0) / 1000; instant += 13 * 86_399) {
      // With the offset added, the UTC fields read as local time.
      const shown = new Date((instant + offsetAt(instant, timeZone)) * 1000).toISOString();
      expect(shown.slice(0, 19).replace('T', ' ')).toBe(clock.format(instant * 1000));
    }
  },
);

test('the offset changes at the exact second of a transition', () => {
  const change = Date.parse('2027-03-14T07:00Z') / 1000;
  const hours = [change - 0.001, change].map((instant) => offsetAt(instant, 'America/New_York') / 3600);
  expect(hours).toEqual([-5, -4]);
});
