import { StyleSheet, View } from 'react-native';
import { scale, verticalScale } from '~/common/scaling';
import { LinkButton, Text } from '~/components/ui';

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
    <LinkButton label={link} aria-label={`${link}: ${title}`} onPress={onPress} />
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
});
