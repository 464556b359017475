import { useState } from 'react';
import i18n from '~/common/i18n';
import { Setting } from '~/components/forms';
import type { ValueProps } from './ActivitySettings';
import { WheelSheet } from './WheelSheet';

const HOUR = 3600;
const DAY = 24 * HOUR;
const DURATIONS = [
  ...Array.from({ length: 16 }, (_, step) => ((step + 1) * HOUR) / 2),
  DAY,
  2 * DAY,
  3 * DAY,
];

const durationText = (seconds: number) =>
  seconds % DAY
    ? i18n.s('datetime:duration_hours', { duration: Number((seconds / HOUR).toFixed(2)) })
    : i18n.s('datetime:duration_days', { duration: seconds / DAY });

/** The value is in seconds; 0 for none. It changes only on confirm. */
export function DurationRow({ value, onChange, hasError }: ValueProps<number> & { hasError?: boolean }) {
  const [isOpen, setOpen] = useState(false);
  const [picked, setPicked] = useState(HOUR);
  const title = i18n.s('UpsertMeetOverlay:select_duration');
  // The form rejects a duration of one second, so treat that as unset.
  const current = value > 1 ? value : null;
  // A duration between the steps gets its own row, so that confirming doesn't change it.
  const durations = [...new Set([...DURATIONS, current ?? HOUR])].toSorted((a, b) => a - b);
  const open = () => {
    setPicked(current ?? HOUR);
    setOpen(true);
  };
  const confirm = () => {
    onChange(picked);
    setOpen(false);
  };
  return (
    <>
      <Setting
        icon="ico-hourglass"
        placeholder={title}
        name={current ? durationText(current) : null}
        isValidError={hasError}
        action={open}
      />
      <WheelSheet
        visible={isOpen}
        title={title}
        rows={durations.map(durationText)}
        chosen={Math.max(0, durations.indexOf(picked))}
        onChoose={(row) => setPicked(durations[row]!)}
        confirm={{ label: i18n.s('UpsertMeetOverlay:confirm'), onPress: confirm }}
        onClose={() => setOpen(false)}
      />
    </>
  );
}
