import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { Text, Touchable } from '~/components/ui';

interface Props {
  title: string;
  link: string;
  onPress: () => void;
}

/** The name of a section, and how to add to it. */
export const SectionHeading = ({ title, link, onPress }: Props) => (
  <View style={styles.row}>
    <Text type="section" role="heading">
      {title}
    </Text>
    <Touchable aria-label={`${link}: ${title}`} style={styles.link} onPress={onPress}>
      <Text size={13} weight={700} color={Colors.BLUE}>
        {link}
      </Text>
    </Touchable>
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingTop: verticalScale(8),
    paddingHorizontal: scale(16),
  },
  link: { minHeight: 44, justifyContent: 'center' },
});
