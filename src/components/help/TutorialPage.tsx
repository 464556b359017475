import type { ReactNode } from 'react';
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { scale, Text, verticalScale } from '~/components/ui';

interface Props {
  note: string;
  picture: ImageSourcePropType;
  /** In design units. The picture shrinks on a short screen. */
  width: number;
  height: number;
  /** Absolutely positioned decoration behind the picture. */
  backdrop?: ReactNode;
}

/** A tutorial page: one sentence above a picture. */
export const TutorialPage = ({ note, picture, width, height, backdrop }: Props) => (
  <View style={styles.page}>
    <Text size={18} weight={800} align="center" style={styles.note}>
      {note}
    </Text>
    <View aria-hidden style={styles.stage}>
      {backdrop}
      <Image
        source={picture}
        resizeMode="contain"
        style={{ width: scale(width), height: scale(height), flexShrink: 1 }}
      />
    </View>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, overflow: 'hidden' },
  note: { marginHorizontal: scale(28), marginVertical: verticalScale(10) },
  stage: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
