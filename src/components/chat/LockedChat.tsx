/*
 * Shows a picture with the caller's finished text below it, in a scroll view so that long text
 * stays reachable on a small screen.
 */
import { ScrollView, StyleSheet } from 'react-native';
import { Colors, Image, Images, scale, Text, verticalScale, window } from '~/components/ui';

const WIDTH = window.width - scale(40);
/**
 * Height follows from the width at a fixed ratio: a width of 300 gives 205.6.
 */
const HEIGHT = (WIDTH * 514) / 750;

/** Replaces a chat that the user may not read, and says why. */
export const LockedChat = ({ text }: { text: string }) => (
  <ScrollView style={styles.page} contentContainerStyle={styles.content}>
    <Image source={Images.selectCommunity()} resizeMode="contain" loadingDisabled style={styles.picture} />
    <Text size={16} align="center" color={Colors.DARKGRAY} style={styles.text}>
      {text}
    </Text>
  </ScrollView>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  content: { alignItems: 'center', gap: verticalScale(18), padding: scale(20) },
  picture: { width: WIDTH, height: HEIGHT },
  text: { maxWidth: scale(260) },
});
