import { observableRef } from 'mobx';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { safeBottomSpace, scale, verticalScale, window } from '~/common/scaling';
import { getMoment, type ZonedTime } from '~/common/time';
import { BaseComponent } from '~/components/base';
import { Button, IconButton, Modal, ModalAnchor, Text, Touchable } from '~/components/ui';
import type { CalendarDatePickerOptions, CalendarDatePickerWidget } from '~/stores/app';

/** A month on a sheet, to choose one day or none. */
export class CalendarDatePicker extends BaseComponent implements CalendarDatePickerWidget {
  override componentName = 'CalendarDatePicker';
  @observableRef accessor asked: CalendarDatePickerOptions | null = null;

  override async init() {
    this.stores.services.app.ui.setCalendarDatePickerRef(this);
  }

  show(options: CalendarDatePickerOptions) {
    this.asked = options;
  }

  private readonly close = () => (this.asked = null);

  override template() {
    if (!this.asked) return null;
    const { onSelect, onNegativeSelect, ...rest } = this.asked;
    const answer = (action: () => void) => () => {
      this.close();
      action();
    };
    return (
      <Modal isVisible anchor={ModalAnchor.Bottom} onRequestClose={this.close}>
        <Sheet {...rest} onNone={answer(onNegativeSelect)} onDay={(day) => answer(() => onSelect(day))()} />
      </Modal>
    );
  }
}

interface SheetProps extends Omit<CalendarDatePickerOptions, 'onSelect' | 'onNegativeSelect'> {
  onDay: (day: Date) => void;
  onNone: () => void;
}

function Sheet({ title, positiveButtonLabel, negativeOptionString, minDate, onDay, onNone }: SheetProps) {
  const first = getMoment(minDate).startOf('day');
  const [month, showMonth] = useState(first.startOf('month'));
  const [chosen, choose] = useState<ZonedTime | null>(null);
  const isFirstMonth = Boolean(minDate) && !month.isAfter(first);
  return (
    <View role="dialog" aria-label={title} style={styles.sheet}>
      <Text size={18} weight={800} role="heading">
        {title}
      </Text>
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
          {month.format(i18n.s('datetime:month_year_format'))}
        </Text>
        <IconButton
          icon="ico-arrow-right"
          label={i18n.s('datetime:next_month')}
          onPress={() => showMonth(month.add(1, 'month'))}
        />
      </View>
      <Month month={month} first={minDate && first} chosen={chosen} onChoose={choose} />
      <View style={styles.answers}>
        <Button type="blue-stroke" label={negativeOptionString} onPress={onNone} style={styles.answer} />
        <Button
          label={positiveButtonLabel}
          disabled={!chosen}
          onPress={() => chosen && onDay(chosen.toDate())}
          style={styles.answer}
        />
      </View>
    </View>
  );
}

interface MonthProps {
  month: ZonedTime;
  /** Days before it can't be chosen. */
  first?: ZonedTime;
  chosen: ZonedTime | null;
  onChoose: (day: ZonedTime) => void;
}

function Month({ month, first, chosen, onChoose }: MonthProps) {
  const [today] = useState(() => getMoment());
  const monday = month.startOf('week');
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
        const isChosen = chosen?.isSame(day, 'day') ?? false;
        const isPast = first ? day.isBefore(first) : false;
        const isToday = day.isSame(today, 'day');
        const color = isChosen ? Colors.WHITE : isPast ? Colors.GRAY : isToday ? Colors.BLUE : Colors.BLACK;
        return (
          <Touchable
            key={index}
            style={[styles.day, isChosen && styles.chosen]}
            disabled={isPast}
            aria-selected={isChosen}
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

/** A hair less than a seventh: on some phones seven whole ones add up to too much, and Sunday would go to the next line. */
const DAY = (window.width - 2 * scale(16)) / 7 - 0.01;

const styles = StyleSheet.create({
  sheet: {
    paddingTop: scale(24),
    paddingHorizontal: scale(16),
    paddingBottom: safeBottomSpace + verticalScale(8),
    borderTopLeftRadius: scale(24),
    borderTopRightRadius: scale(24),
    backgroundColor: Colors.WHITE,
  },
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
  answers: { flexDirection: 'row', gap: scale(10), marginTop: verticalScale(14) },
  answer: { flex: 1 },
});
