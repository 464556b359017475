import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import i18n from '~/common/i18n';
import { getMoment } from '~/common/time';
import { Colors, scale, Text } from '~/components/ui';

interface Props {
  /** Unix seconds. */
  datetime: number;
  /** The device's by default. */
  timezone?: string;
  style?: StyleProp<ViewStyle>;
}

/**
 * A date tile, for rows that show the date nowhere else. It includes the year if that is not the current one.
 */
export function DateBox({ datetime, timezone, style }: Props) {
  const day = getMoment(datetime * 1000, timezone);
  return (
    <View style={[styles.tile, style]}>
      <Text
        size={9}
        weight={800}
        align="center"
        uppercase
        color={Colors.WHITE}
        numberOfLines={1}
        style={styles.strip}
      >
        {day.year() === getMoment().year() ? day.format(i18n.s('datetime:day_only')) : day.year()}
      </Text>
      <Text size={15} weight={800} align="center" style={styles.day}>
        {day.format('D')}
      </Text>
      <Text size={9} weight={700} align="center" numberOfLines={1}>
        {day.format('MMM')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  tile: {
    width: scale(46),
    paddingBottom: scale(2),
    borderRadius: scale(12),
    overflow: 'hidden',
    backgroundColor: Colors.LIGHTBLUE,
  },
  strip: { backgroundColor: Colors.BLUE },
  day: { marginBottom: scale(-3) },
});
