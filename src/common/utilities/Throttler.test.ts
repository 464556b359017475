/*
 * Counts how often the action runs for bursts of calls, on fake timers.
 */
import { Throttler } from './Throttler';

test('the first call runs immediately, and the last one of a burst is never lost', () => {
  jest.useFakeTimers();
  const act = jest.fn();
  const throttler = new Throttler(act, 1000);
  for (let call = 0; call < 10; call++) throttler.call();
  expect(act).toHaveBeenCalledTimes(1);
  // The timer at 1000 runs the pending call; the one at 2000 finds nothing and stops.
  jest.advanceTimersByTime(5000);
  expect(act).toHaveBeenCalledTimes(2);

  // Runs at once as the third; the flush brings forward the fourth.
  throttler.call();
  throttler.call();
  throttler.flush();
  expect(act).toHaveBeenCalledTimes(4);
  jest.advanceTimersByTime(5000);
  expect(act).toHaveBeenCalledTimes(4);
});
