/*
 * Asks for a day in a bottom sheet and reports either the chosen day or the negative answer. The
 * asked field holds the caller's options and keeps the sheet open while it is set. The caller's
 * callbacks stay in the picker, which wraps them so that the sheet closes before either one runs.
 */
import { observableRef } from 'mobx';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { safeBottomSpace, scale, verticalScale } from '~/common/scaling';
import { getMoment, type ZonedTime } from '~/common/time';
import { BaseComponent } from '~/components/base';
import { MonthCalendar } from '~/components/dates/MonthCalendar';
import { Button, Modal, ModalAnchor, Text } from '~/components/ui';
import type { CalendarDatePickerOptions, CalendarDatePickerWidget } from '~/stores/app';

/** A calendar sheet for picking an optional day. */
export class CalendarDatePicker extends BaseComponent implements CalendarDatePickerWidget {
  @observableRef accessor asked: CalendarDatePickerOptions | null = null;

  override async init() {
    this.stores.services.app.ui.setCalendarDatePickerRef(this);
  }

  show(options: CalendarDatePickerOptions) {
    this.asked = options;
  }

  /**
   * Dismissing the sheet uses this directly, so neither callback is called.
   */
  private readonly close = () => (this.asked = null);

  override template() {
    if (!this.asked) return null;
    const { onSelect, onNegativeSelect, ...rest } = this.asked;
    // Closing comes first, so an action that calls show again keeps its new sheet; the reverse
    // order would close it.
    const answer = (action: () => void) => () => {
      this.close();
      action();
    };
    return (
      <Modal isVisible label={rest.title} anchor={ModalAnchor.Bottom} onRequestClose={this.close}>
        <Sheet {...rest} onNone={answer(onNegativeSelect)} onDay={(day) => answer(() => onSelect(day))()} />
      </Modal>
    );
  }
}

interface SheetProps extends Omit<CalendarDatePickerOptions, 'onSelect' | 'onNegativeSelect'> {
  /**
   * Already wrapped by the picker, so calling either of these also closes the sheet.
   */
  onDay: (day: Date) => void;
  onNone: () => void;
}

function Sheet({ title, positiveButtonLabel, negativeOptionString, minDate, onDay, onNone }: SheetProps) {
  // The choice lives in the sheet, which unmounts on closing, so the next opening starts with no
  // day and a disabled confirm button.
  const [chosen, choose] = useState<ZonedTime | null>(null);
  return (
    <View style={styles.sheet}>
      <Text size={18} weight={800} role="heading">
        {title}
      </Text>
      <MonthCalendar minDate={minDate && getMoment(minDate)} selected={chosen} onSelect={choose} />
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

/**
 * The bottom padding includes the safe area, which keeps the buttons above the system's home
 * indicator.
 */
const styles = StyleSheet.create({
  sheet: {
    paddingTop: scale(24),
    paddingHorizontal: scale(16),
    paddingBottom: safeBottomSpace + verticalScale(8),
    borderTopLeftRadius: scale(24),
    borderTopRightRadius: scale(24),
    backgroundColor: Colors.WHITE,
  },
  answers: { flexDirection: 'row', gap: scale(10), marginTop: verticalScale(14) },
  answer: { flex: 1 },
});
