/*
 * Shows a centred picture in a white circle, a line of text and whatever children the caller
 * passes, all scrollable on a pale ground.
 */
import type { ReactNode } from 'react';
import { type ImageSourcePropType, ScrollView, StyleSheet, View } from 'react-native';
import { Colors, Image, scale, Text } from '~/components/ui';

interface Props {
  picture: ImageSourcePropType;
  text: string;
  children?: ReactNode;
}

export const ResultsEmptyState = ({ picture, text, children }: Props) => (
  <ScrollView style={styles.ground} contentContainerStyle={styles.middle}>
    <View style={styles.circle}>
      <Image source={picture} resizeMode="contain" loadingDisabled containStyles={styles.picture} />
    </View>
    <Text type="section" align="center">
      {text}
    </Text>
    <View>{children}</View>
  </ScrollView>
);

/**
 * flexGrow lets short content fill the screen so that it centres, while taller content still
 * scrolls. The circle is 92 + 2 * 24 = 140 wide, so a radius of 70 makes it round.
 */
const styles = StyleSheet.create({
  ground: { flex: 1, backgroundColor: Colors.PALEYELLOW },
  middle: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: scale(16), padding: scale(24) },
  circle: { padding: scale(24), borderRadius: scale(70), backgroundColor: Colors.WHITE },
  picture: { width: scale(92), height: scale(92) },
});
