import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { weekdayName, WEEKDAYS } from '~/components/dates/weekdays';
import { Colors, scale, Tappable, Text } from '~/components/ui';

/** All seven days fit side by side, so the chosen one is always in view. */
export const WeekdayPicker = ({
  value,
  onChange,
}: {
  value: number;
  onChange: (weekday: number) => void;
}) => (
  <View role="radiogroup" aria-label={i18n.s('UpsertScheduleOverlay:weekly_schedule')} style={styles.row}>
    {WEEKDAYS.map((weekday) => (
      <Tappable
        key={weekday}
        role="radio"
        aria-checked={weekday === value}
        onPress={() => onChange(weekday)}
        style={[styles.day, weekday === value && styles.chosen]}
      >
        <Text size={12} weight={weekday === value ? 800 : 600} numberOfLines={1}>
          {weekdayName(weekday, 'ddd')}
        </Text>
      </Tappable>
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  day: {
    width: scale(43),
    height: scale(43),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(22),
    borderWidth: 1,
    borderColor: Colors.LIGHTGRAY,
    backgroundColor: Colors.WHITE,
  },
  chosen: { borderColor: Colors.GREEN, backgroundColor: Colors.GREEN },
});
