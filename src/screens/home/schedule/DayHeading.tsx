import { StyleSheet } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { Text } from '~/components/ui';

interface Props {
  label: string;
  isToday: boolean;
  'aria-hidden'?: boolean;
}

export const DayHeading = ({ label, isToday, ...rest }: Props) => (
  <Text
    type="section"
    role="heading"
    color={isToday ? Colors.BLUE : Colors.BLACKGRAY}
    style={styles.heading}
    {...rest}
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
});
