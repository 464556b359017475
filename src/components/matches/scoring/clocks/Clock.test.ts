/*
 * Checks both clocks against fake time, above all that a single late tick is enough to catch up.
 */
import { Sounds } from '~/common/device';
import { Countdown, Stopwatch } from './Clock';

// The fake timers replace Date as well as setInterval, so a test can move one without the other.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/** Time passes without ticks, as in the background; then one tick follows. */
function skip(milliseconds: number) {
  // Stops 100 ms short, because advancing the timers moves the date by the last 100 ms and fires
  // one tick.
  jest.setSystemTime(Date.now() + milliseconds - 100);
  jest.advanceTimersByTime(100);
}

test('the stopwatch counts time in the background, goes past an hour, and resumes after a stop', () => {
  const clock = new Stopwatch();
  clock.start();
  skip(61 * 60_000 + 5250);
  expect(clock.text).toBe('61:05.25');
  clock.stop();
  skip(60_000);
  clock.start();
  skip(1000);
  expect(clock.text).toBe('61:06.25');
  clock.reset();
  expect([clock.text, jest.getTimerCount()]).toEqual(['00:00.00', 0]);
});

test('the countdown rings once, even if its end passed in the background', () => {
  const play = jest.spyOn(Sounds, 'play').mockImplementation((async () => {}) as never);
  const clock = new Countdown();
  clock.setDuration(3_600_000);
  expect(clock.text).toBe('01:00:00');
  clock.start();
  skip(100);
  expect(clock.text).toBe('59:59');
  // The end is overshot by far, so remaining is clamped to 0; the extra second then shows that no
  // further tick rings.
  skip(2 * 3_600_000);
  jest.advanceTimersByTime(1000);
  expect([clock.text, clock.isRunning, play.mock.calls]).toEqual(['00:00', false, [['ding_sound']]]);
  clock.setDuration();
  expect(clock.text).toBe('30:00');
});
