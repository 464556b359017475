/*
 * Lets the user turn wheels for the day and the time, and reports the result on Confirm. The state
 * holds the wanted time, from which each render derives the chosen one by applying the limits and
 * the minute interval. Wheels display the chosen time and send back a whole new time, which
 * becomes the wanted one. Keeping the two apart lets a time of day survive a day on which it isn't
 * allowed.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { getMoment, type ZonedTime } from '~/common/time';
import { Text, Touchable } from '~/components/ui';
import { initialFocus } from '~/components/ui/dialogs/dialogFocus';
import type { DateTimePickerOptions } from '~/stores/app';
import { Wheel, WheelGroup } from './Wheel';
import { hoursOf, minutesOf, onTheWheel, selectableDays, within } from './wheelTimes';

/** The content of the date picker's dialog. */
export function DateTimeCard({
  mode = 'datetime',
  title,
  minuteInterval = 5,
  minimumDate,
  maximumDate,
  timezone,
  date,
  onConfirm,
  onCancel,
}: DateTimePickerOptions) {
  // Without a time wheel there is nothing to round to, and rounding 23:57 up would change the
  // date.
  const rounded = (time: ZonedTime) => (mode === 'date' ? time : onTheWheel(time, minuteInterval));
  // The limit comes first, then the rounding up, so the result can't fall below the minimum: 10:20
  // with a minimum of 11:07 becomes 11:07, then 11:10.
  const allowed = (time: ZonedTime) => rounded(within(time, minimumDate, maximumDate));
  // Starts even if it isn't allowed, since its time of day may be allowed again on another day. Rounded, because 23:57
  // would lead from each day to the next.
  const [wanted, want] = useState(() => rounded(getMoment(date, timezone)));
  // Both the wheels and Confirm use this one, so what is reported is what was shown.
  const chosen = allowed(wanted);
  // Takes the time of day from `wanted`, not `chosen`, and stores it without applying the limits.
  // So 10:20, shown as 11:10 today, is 10:20 again tomorrow.
  const wantDay = (day: ZonedTime) => want(day.atTimeOfDay(wanted.timeOfDay()));
  // The wheels turn back from a time that isn't allowed, which must not return with another day.
  // On a 12-hour clock, whoever chooses an hour that has passed this morning means the afternoon.
  const wantTime = (time: ZonedTime, afternoon = time) =>
    want(allowed(allowed(time).isSame(time, 'hour') ? time : afternoon));
  return (
    <View style={styles.card}>
      <Text type="section" align="center" style={styles.title}>
        {title}
      </Text>
      <WheelGroup style={styles.wheels}>
        {mode !== 'time' && <DayWheel chosen={chosen} onChoose={wantDay} {...{ minimumDate, maximumDate }} />}
        {mode !== 'date' && <TimeWheels chosen={chosen} interval={minuteInterval} onChoose={wantTime} />}
      </WheelGroup>
      <View style={styles.answers}>
        <Touchable {...initialFocus} style={styles.answer} onPress={() => onCancel?.()}>
          <Text size={15} weight={700} color={Colors.DARKGRAY}>
            {i18n.s('common:cancel')}
          </Text>
        </Touchable>
        <Touchable style={[styles.answer, styles.second]} onPress={() => onConfirm(chosen.toDate())}>
          <Text size={15} weight={700} color={Colors.BLUE}>
            {i18n.s('common:confirm')}
          </Text>
        </Touchable>
      </View>
    </View>
  );
}

interface WheelProps {
  chosen: ZonedTime;
  /**
   * The second time replaces the first if the limits would move that to another hour. Only the
   * hour wheel of a 12-hour clock passes it.
   */
  onChoose: (time: ZonedTime, afternoon?: ZonedTime) => void;
}

/**
 * Rows are matched by calendar day, whatever the time. A chosen day that isn't in the list shows
 * the first row.
 */
function DayWheel({
  chosen,
  onChoose,
  minimumDate,
  maximumDate,
}: WheelProps & Pick<DateTimePickerOptions, 'minimumDate' | 'maximumDate'>) {
  // The default range has about 1,100 days, so it is not rebuilt with every turn. Dates are
  // compared by identity: a caller that creates new limits on each render loses this benefit.
  const days = useMemo(
    () => selectableDays(getMoment(chosen.zone), minimumDate, maximumDate),
    [chosen.zone, minimumDate, maximumDate],
  );
  // The wheel uses these texts as keys, so no two days may share one. A weekday with day and
  // month, as in "Sat, 30 Jan", recurs after five years at the earliest.
  const names = useMemo(() => days.map((day) => day.format(i18n.s('datetime:short_date_format'))), [days]);
  return (
    <Wheel
      flex={2.2}
      label={i18n.s('common:select_date')}
      rows={names}
      chosen={Math.max(
        days.findIndex((day) => day.isSame(chosen, 'day')),
        0,
      )}
      onChoose={(row) => onChoose(days[row]!)}
    />
  );
}

/**
 * Each wheel replaces its own part of the chosen time and keeps the others, so a turn always
 * yields a complete time.
 */
function TimeWheels({ chosen, interval, onChoose }: WheelProps & { interval: number }) {
  // The locale's time format decides between a 12-hour and a 24-hour clock.
  const isHalfDay = i18n.s('datetime:time_format').includes('A');
  // These are labels. The row number is what counts as the hour, so row 0, labeled 12, means 0:00
  // or 12:00.
  const hours = hoursOf(isHalfDay);
  const minutes = minutesOf(interval);
  // The time of day is in seconds: 37,200 gives hour 10, and the remaining 1,200 give minute 20.
  const hour = Math.floor(chosen.timeOfDay() / 3600);
  const minute = Math.floor((chosen.timeOfDay() % 3600) / 60);
  // Stays on the chosen day and drops any seconds.
  const at = (newHour: number, newMinute: number) => chosen.atTimeOfDay(newHour * 3600 + newMinute * 60);
  // Never true on a 24-hour clock, whose rows are the hours themselves. On a 12-hour clock in the
  // afternoon, row 2 becomes 14.
  const isAfternoon = isHalfDay && hour >= 12;
  return (
    <>
      <Wheel
        label={i18n.s('datetime:hour')}
        rows={hours.map(String)}
        chosen={isHalfDay ? hour % 12 : hour}
        onChoose={(row) =>
          onChoose(at(isAfternoon ? row + 12 : row, minute), isHalfDay ? at(row + 12, minute) : undefined)
        }
      />
      <Wheel
        label={i18n.s('datetime:minute')}
        rows={minutes.map((value) => String(value).padStart(2, '0'))}
        chosen={Math.round(minute / interval)}
        onChoose={(row) => onChoose(at(hour, minutes[row]!))}
      />
      {isHalfDay && (
        <Wheel
          label={i18n.s('datetime:half_of_day')}
          rows={['AM', 'PM']}
          chosen={isAfternoon ? 1 : 0}
          onChoose={(row) => onChoose(at((hour % 12) + row * 12, minute))}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  card: {
    width: scale(318),
    alignSelf: 'center',
    borderRadius: scale(16),
    overflow: 'hidden',
    backgroundColor: Colors.WHITE,
  },
  title: { paddingTop: scale(16), paddingBottom: scale(10) },
  wheels: { marginHorizontal: scale(12), marginBottom: scale(14) },
  answers: { flexDirection: 'row', borderTopWidth: 1, borderTopColor: Colors.LIGHTERGRAY },
  answer: { flex: 1, minHeight: scale(48), alignItems: 'center', justifyContent: 'center' },
  second: { borderLeftWidth: 1, borderLeftColor: Colors.LIGHTERGRAY },
});
