/*
 * Shows a month as a grid of seven columns and reports the tapped day. Only the visible month is
 * state here. The selection and the end of the range belong to the caller, so a tap changes no
 * marks until new props arrive. The outer component moves between months, and the inner one lays
 * out the names, the gaps before the first day and the days.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { getMoment, type ZonedTime } from '~/common/time';
import { capitalize } from '~/common/utilities';
import { Colors, IconButton, scale, Text, Touchable, verticalScale } from '~/components/ui';
import { selectedState } from '~/components/ui/buttons/selectedState';

interface Props {
  selected?: ZonedTime | null;
  /** Marks the days from `selected` to this one. The caller decides what a tap does to the range. */
  rangeEnd?: ZonedTime | null;
  /** Earlier days cannot be picked. */
  minDate?: ZonedTime;
  /** Gets the start of the tapped day. */
  onSelect: (day: ZonedTime) => void;
}

/** One month of days, with arrows to the previous and the next one. */
export function MonthCalendar({ selected, rangeEnd, minDate, onSelect }: Props) {
  // Cut to the start of the day, so that a `minDate` at 15:00 still leaves its own day open.
  const first = minDate?.startOf('day');
  // Read only on mounting: a later change of `selected` doesn't turn the page.
  const [month, showMonth] = useState(() => (selected ?? first ?? getMoment()).startOf('month'));
  // Compares the start of the month. With 12 March as the first day, March has no way back, but
  // April has.
  const isFirstMonth = first !== undefined && !month.isAfter(first);
  return (
    <View>
      <View style={styles.month}>
        <IconButton
          icon="ico-arrow-right"
          style={styles.back}
          label={i18n.s('datetime:previous_month')}
          disabled={isFirstMonth}
          color={isFirstMonth ? Colors.GRAY : Colors.BLACK}
          onPress={() => showMonth(month.subtract(1, 'month'))}
        />
        <Text size={15} weight={700}>
          {capitalize(month.format(i18n.s('datetime:month_year_long_format')))}
        </Text>
        <IconButton
          icon="ico-arrow-right"
          label={i18n.s('datetime:next_month')}
          onPress={() => showMonth(month.add(1, 'month'))}
        />
      </View>
      <Month month={month} first={first} chosen={selected} rangeEnd={rangeEnd} onChoose={onSelect} />
    </View>
  );
}

/**
 * `month` must be the start of a month, since the gaps and the day numbers count from it.
 */
interface MonthProps {
  month: ZonedTime;
  /** Days before it can't be chosen. */
  first?: ZonedTime;
  chosen?: ZonedTime | null;
  rangeEnd?: ZonedTime | null;
  onChoose: (day: ZonedTime) => void;
}

function Month({ month, first, chosen, rangeEnd, onChoose }: MonthProps) {
  // Fixed on mounting, so the mark for today doesn't move at midnight while the calendar stays
  // open.
  const [today] = useState(() => getMoment());
  // The names start from here but the gaps count ISO weekdays, so the columns agree only if weeks
  // start on Monday. A month that begins on a Thursday has three gaps.
  const monday = month.startOf('week');
  // From the first to the last moment of January are 30 full days, hence the one added.
  const length = month.endOf('month').diff(month, 'day') + 1;
  return (
    <View style={styles.days}>
      {Array.from({ length: 7 }, (_, day) => (
        <Text
          key={`name${day}`}
          size={11}
          weight={700}
          uppercase
          align="center"
          style={styles.name}
          color={Colors.DARKGRAY}
        >
          {monday.add(day, 'day').format(i18n.s('datetime:day_only'))}
        </Text>
      ))}
      {Array.from({ length: month.isoWeekday() - 1 }, (_, gap) => (
        <View key={`gap${gap}`} style={styles.day} />
      ))}
      {Array.from({ length }, (_, index) => {
        const day = month.add(index, 'day');
        // Both ends look alike, and a range of one day is a single mark.
        const isChosen = Boolean(chosen?.isSame(day, 'day') || rangeEnd?.isSame(day, 'day'));
        // An end with a time after midnight would count its own day as between too. That doesn't
        // show, because the chosen style comes later in the list and its background wins.
        const isBetween = Boolean(chosen && rangeEnd && day.isAfter(chosen) && day.isBefore(rangeEnd));
        const isPast = first ? day.isBefore(first) : false;
        const isToday = day.isSame(today, 'day');
        // The order matters: a chosen day is white even if it is past or today, and today is gray
        // if it can't be picked.
        const color = isChosen ? Colors.WHITE : isPast ? Colors.GRAY : isToday ? Colors.BLUE : Colors.BLACK;
        return (
          <Touchable
            key={index}
            style={[styles.day, isBetween && styles.between, isChosen && styles.chosen]}
            disabled={isPast}
            {...selectedState(isChosen || isBetween)}
            aria-label={day.format(i18n.s('datetime:full_day_format'))}
            onPress={() => onChoose(day)}
          >
            <Text size={15} weight={isChosen || isToday ? 800 : isPast ? 500 : 600} color={color}>
              {index + 1}
            </Text>
          </Touchable>
        );
      })}
    </View>
  );
}

/** Just under a seventh: rounding on some phones would otherwise wrap Sunday to the next line. */
const DAY = '14.28%';

/**
 * The radius of a chosen day is half its height, 21 of 42, which makes its sides round.
 */
const styles = StyleSheet.create({
  month: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginHorizontal: -scale(8),
    marginVertical: verticalScale(8),
  },
  back: { transform: [{ rotate: '180deg' }] },
  days: { flexDirection: 'row', flexWrap: 'wrap' },
  name: { width: DAY, height: scale(28) },
  day: { width: DAY, height: scale(42), alignItems: 'center', justifyContent: 'center' },
  chosen: { borderRadius: scale(21), backgroundColor: Colors.BLUE },
  between: { backgroundColor: Colors.PALEBLUE },
});
