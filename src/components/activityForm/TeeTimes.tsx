/*
 * Renders one box per tee time plus a dashed box that adds another, and runs the time picker
 * behind both. It holds no state: `slots` comes from the parent, and an accepted edit, addition or
 * removal passes a new array to `onChange`. A rejected time shows an alert and leaves the list as
 * it was.
 */
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { getMoment } from '~/common/time';
import { pickDate } from '~/components/dates/pickDate';
import { teeTime } from '~/components/participants/teeTimes';
import { Colors, scale, Text, Touchable, ErrorMark } from '~/components/ui';
import { systemAlert } from '~/platform/system-alert';
import { RemoveBadge } from './RemoveBadge';

interface Props {
  /** Wall-clock seconds after midnight, in the order of entry. */
  slots: readonly number[];
  /** The community's time zone. */
  timezone: string | undefined;
  /** Any timestamp on the day of play. When set, past times are rejected; weekly schedules omit it. */
  day?: number;
  /**
   * Marks the adding box, not the existing times.
   */
  hasError?: boolean;
  onChange: (slots: number[]) => void;
}

/** The tee times of a golf activity, and a box that adds one. */
export function TeeTimes({ slots, timezone, day, hasError, onChange }: Props) {
  // Called without `edited` to add a time. Midnight is slot 0, so the code tests for undefined
  // rather than truthiness.
  const pick = (edited?: number) => {
    const now = getMoment(Date.now(), timezone);
    // `day` is in seconds, hence the factor 1000. Without it, today merely carries the time of day
    // through the picker.
    const playDay = day ? getMoment(day * 1000, timezone) : now;
    // The picker gets a lower limit only when play is today; on another day it opens without one.
    pickDate({
      mode: 'time',
      title: i18n.s('meets:pick_tee_time'),
      timezone,
      date: playDay.atTimeOfDay(edited ?? now.timeOfDay()).toDate(),
      minimumDate: day && playDay.isSame(now, 'day') ? now.toDate() : undefined,
      onConfirm(date) {
        // Dropping the seconds makes duplicates comparable by minute: 08:30:45 becomes 8 * 3600 +
        // 30 * 60 = 30600, the same slot as 08:30:00.
        const slot = getMoment(date, timezone).startOf('minute').timeOfDay();
        // Confirming an edited slot unchanged is no duplicate, hence `slot !== edited` below. A
        // replacement keeps its position in the list, and a new slot goes to the end.
        if (day && playDay.atTimeOfDay(slot).isBefore())
          systemAlert('', i18n.s('UpsertMeetOverlay:meet_past_err'));
        else if (slot !== edited && slots.includes(slot))
          systemAlert('', i18n.s('UpsertMeetOverlay:duplicate_tee_time_alert'));
        else if (edited === undefined) onChange([...slots, slot]);
        else onChange(slots.map((other) => (other === edited ? slot : other)));
      },
    });
  };
  // Slots double as React keys and removal filters by value, so the list must hold no duplicates.
  return (
    <View style={styles.boxes}>
      {slots.map((slot) => (
        <View key={slot}>
          <Touchable onPress={() => pick(slot)} style={styles.box}>
            <Text size={13} weight={700} color={Colors.BLUE}>
              {teeTime(slot)}
            </Text>
          </Touchable>
          <RemoveBadge
            name={teeTime(slot)}
            onPress={() => onChange(slots.filter((other) => other !== slot))}
          />
        </View>
      ))}
      <Touchable onPress={() => pick()} style={[styles.box, styles.add, hasError && styles.missing]}>
        <Text size={13} weight={700} color={hasError ? Colors.RED : Colors.BLUE}>
          {i18n.s('UpsertMeetOverlay:add_tee_time')}
        </Text>
        {hasError && <ErrorMark isMissing />}
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  boxes: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(10), padding: scale(14) },
  box: {
    minHeight: scale(40),
    justifyContent: 'center',
    paddingHorizontal: scale(14),
    borderWidth: scale(1.5),
    borderRadius: scale(8),
    borderColor: Colors.LIGHTGRAY,
  },
  add: { borderStyle: 'dashed' },
  missing: { borderColor: Colors.RED },
});
