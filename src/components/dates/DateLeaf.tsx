/*
 * Draws a small tile with the month on a colored strip and the day number below. Both are
 * formatted from the given zoned time, so the caller's time zone decides which day appears.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale } from '~/common/scaling';
import type { ZonedTime } from '~/common/time';
import { Text } from '~/components/ui';

/**
 * Width, least height and text sizes derive from it: the month gets 9.12 and the day 17.1.
 */
const SIZE = 38;

/** A calendar-style day icon. It is decorative: the date is also shown as text beside it. */
export const DateLeaf = ({ day }: { day: ZonedTime }) => (
  <View style={styles.leaf} aria-hidden>
    <View style={styles.month}>
      <Text
        size={SIZE * 0.24}
        weight={800}
        align="center"
        uppercase
        color={Colors.WHITE}
        numberOfLines={1}
        keepsSize
      >
        {day.format('MMM')}
      </Text>
    </View>
    <Text size={SIZE * 0.45} weight={800} align="center" keepsSize style={styles.day}>
      {day.format('D')}
    </Text>
  </View>
);

/**
 * The tile clips its content, without which the strip's square corners would stick out of the
 * rounded ones.
 */
const styles = StyleSheet.create({
  leaf: {
    width: scale(SIZE),
    minHeight: scale(SIZE),
    borderRadius: scale(12),
    overflow: 'hidden',
    backgroundColor: Colors.LIGHTBLUE,
  },
  month: { backgroundColor: Colors.BLUE },
  day: { letterSpacing: scale(-0.5) },
});
