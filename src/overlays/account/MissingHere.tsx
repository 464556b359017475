import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { Text, Touchable } from '~/components/ui';

interface Props {
  text: string;
  link: string;
  onPress: () => void;
}

/** For whoever does not find what they look for, and can ask us to add it. */
export const MissingHere = ({ text, link, onPress }: Props) => (
  <View style={styles.block}>
    <Text size={15} weight={700} align="center">
      {text}
    </Text>
    <Touchable role="link" style={styles.link} onPress={onPress}>
      <Text size={15} weight={700} align="center" color={Colors.BLUE}>
        {link}
      </Text>
    </Touchable>
  </View>
);

const styles = StyleSheet.create({
  block: { alignItems: 'center', paddingVertical: verticalScale(28), paddingHorizontal: scale(16) },
  link: { minHeight: 44, justifyContent: 'center' },
});
