/*
 * Joins a Countdown to the banner and to the picker that sets its duration.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Countdown } from './Clock';
import { ClockBanner } from './ClockBanner';
import { UpsertScoreTimePicker } from './UpsertScoreTimePicker';

/**
 * The order matters: while the clock runs, remaining and elapsed are not read, so ticks do not
 * render the whole modal. At zero there is nothing to resume, and null hides the button.
 */
function actionOf(clock: Countdown) {
  if (clock.isRunning) return 'pause';
  if (clock.remaining === 0) return null;
  return clock.elapsed > 0 ? 'resume' : 'start';
}

export const CountdownTimerModal = observer(() => {
  const [clock] = useState(() => new Countdown());
  const [isPicking, setPicking] = useState(false);
  // Stopping first freezes the time that the picker starts from; cancelling leaves the clock
  // paused there.
  const openPicker = () => {
    clock.stop();
    setPicking(true);
  };
  return (
    <>
      <ClockBanner
        clock={clock}
        action={actionOf(clock)}
        onReset={() => clock.setDuration()}
        onPressTime={openPicker}
      />
      {isPicking && (
        <UpsertScoreTimePicker
          initial={clock.parts}
          onSelect={clock.setDuration}
          onClose={() => setPicking(false)}
        />
      )}
    </>
  );
});
