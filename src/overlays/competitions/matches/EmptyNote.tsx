import { type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { Button, Colors, Image, scale, Text } from '~/components/ui';

interface Props {
  picture: ImageSourcePropType | undefined;
  text: string;
  action?: { label: string; onPress: () => void };
}

/** A small empty state: a picture, one sentence and at most one button. */
export const EmptyNote = ({ picture, text, action }: Props) => (
  <View style={styles.note}>
    <Image source={picture} resizeMode="contain" loadingDisabled style={styles.picture} />
    <Text type="body" color={Colors.DARKGRAY} align="center">
      {text}
    </Text>
    {action && <Button size="sm" {...action} />}
  </View>
);

const styles = StyleSheet.create({
  note: { alignItems: 'center', gap: scale(16), paddingHorizontal: scale(32), paddingVertical: scale(48) },
  picture: { width: scale(64), height: scale(64) },
});
