import { StyleSheet, View } from 'react-native';
import { scale, verticalScale } from '~/common/scaling';
import { LinkButton, Text } from '~/components/ui';

interface Props {
  text: string;
  link: string;
  onPress: () => void;
}

/** A link for users to request something that is missing from the list. */
export const MissingHere = ({ text, link, onPress }: Props) => (
  <View style={styles.block}>
    <Text size={15} weight={700} align="center">
      {text}
    </Text>
    <LinkButton size={15} align="center" label={link} role="link" onPress={onPress} />
  </View>
);

const styles = StyleSheet.create({
  block: { alignItems: 'center', paddingVertical: verticalScale(28), paddingHorizontal: scale(16) },
});
