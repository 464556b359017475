import { StyleSheet } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { Text } from '~/components/ui';

interface Props {
  label: string;
  isToday: boolean;
  /** The copy that stays on top while its day is in view. Screen readers need not hear it again. */
  isSticky?: boolean;
}

export const DayHeading = ({ label, isToday, isSticky }: Props) => (
  <Text
    type="section"
    role="heading"
    color={isToday ? Colors.BLUE : Colors.BLACKGRAY}
    aria-hidden={isSticky}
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
  /** The list may end half a pixel above it, where rows would shine through. */
  sticky: { boxShadow: `0 -1px 0 ${Colors.WHITE}` },
});
