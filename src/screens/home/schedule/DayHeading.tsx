import { StyleSheet } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { Text } from '~/components/ui';

interface Props {
  label: string;
  isToday: boolean;
  /** This is the copy that stays at the top. */
  isSticky?: boolean;
}

export const DayHeading = ({ label, isToday, isSticky }: Props) => (
  <Text
    type="section"
    role="heading"
    color={isToday ? Colors.BLUE : Colors.BLACKGRAY}
    style={[styles.heading, isSticky && styles.sticky]}
  >
    {label}
  </Text>
);

const styles = StyleSheet.create({
  heading: {
    paddingTop: verticalScale(12),
    paddingBottom: verticalScale(2),
    paddingHorizontal: scale(16),
    backgroundColor: Colors.WHITE,
  },
  /** Covers a half-pixel gap above it, where rows would show through. */
  sticky: { boxShadow: `0 -1px 0 ${Colors.WHITE}` },
});
