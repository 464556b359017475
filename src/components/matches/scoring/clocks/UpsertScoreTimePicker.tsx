/*
 * Lets the user choose a duration on three wheels and hands it over in milliseconds on
 * confirmation. The wheels edit a local copy, so cancelling changes nothing for the parent.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { FloatingSheet } from '~/components/activityForm/FloatingSheet';
import { Wheel, WheelGroup } from '~/components/dates/Wheel';
import { Colors, scale, Text } from '~/components/ui';

interface Props {
  /** Hours, minutes and seconds. */
  initial: readonly number[];
  onSelect: (milliseconds: number) => void;
  onClose: () => void;
}

/**
 * Rows start at 0, which makes a row's index equal to its value: upTo(24) runs from '0' to '23'.
 */
const upTo = (length: number) => Array.from({ length }, (_, value) => String(value));
/**
 * The order must match initial and the sum below, since a column's position is its index in parts.
 */
const COLUMNS = [
  { unit: 'hours', rows: upTo(24) },
  { unit: 'min', rows: upTo(60) },
  { unit: 'sec', rows: upTo(60) },
];

export function UpsertScoreTimePicker({ initial, onSelect, onClose }: Props) {
  // Initial is read only on mount, so the picker must be mounted afresh to start from another
  // time.
  const [parts, setParts] = useState(initial);
  // Each step multiplies the total so far by 60: [1, 30, 5] gives 1, then 90, then 5405 seconds. A
  // total of 0 disables the confirm button.
  const seconds = parts.reduce((total, part) => total * 60 + part, 0);
  const title = i18n.s('UpsertMeetOverlay:select_duration');
  const confirm = () => {
    onSelect(seconds * 1000);
    onClose();
  };
  return (
    <FloatingSheet
      visible
      label={title}
      onClose={onClose}
      buttons={[
        { text: i18n.s('UpsertMeetOverlay:cancel'), color: Colors.DARKGRAY, onPress: onClose },
        {
          text: i18n.s('UpsertMeetOverlay:confirm'),
          color: Colors.BLUE,
          onPress: confirm,
          disabled: !seconds,
        },
      ]}
    >
      <Text type="section" role="heading" align="center" style={styles.title}>
        {title}
      </Text>
      <WheelGroup style={styles.wheels}>
        {COLUMNS.map(({ unit, rows }, column) => {
          // The same label names the wheel and stands beside its rows. Choosing a row copies the
          // array using with, so the array passed as initial is never changed.
          const label = i18n.s(`CompetitionMatchDetailOverlay:${unit}`);
          return (
            <View key={unit} style={styles.column}>
              <Wheel
                label={label}
                rows={rows}
                chosen={parts[column]!}
                onChoose={(value) => setParts((held) => held.with(column, value))}
              />
              <Text type="note" weight={600} style={styles.unit}>
                {label}
              </Text>
            </View>
          );
        })}
      </WheelGroup>
    </FloatingSheet>
  );
}

const styles = StyleSheet.create({
  title: { marginTop: scale(16) },
  wheels: { margin: scale(12) },
  column: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  unit: { position: 'absolute', left: '66%', pointerEvents: 'none' },
});
