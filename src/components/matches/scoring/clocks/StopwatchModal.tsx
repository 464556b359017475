/*
 * Joins a Stopwatch to the banner, with reset stopping it and returning it to zero.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Stopwatch } from './Clock';
import { ClockBanner } from './ClockBanner';

export const StopwatchModal = observer(() => {
  // The initializer runs once, so renders keep the same clock.
  const [clock] = useState(() => new Stopwatch());
  return <ClockBanner clock={clock} action={clock.isRunning ? 'stop' : 'start'} onReset={clock.reset} />;
});
