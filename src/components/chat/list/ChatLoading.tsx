/*
 * Draws a gray placeholder conversation from the fixed TALK table: one row per speaker, with a
 * round avatar beside a column of bubbles. The rows are pushed to the bottom of the page, where
 * the newest messages of a real chat sit.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors, scale, Skeleton, verticalScale } from '~/components/ui';

interface Bubbles {
  /**
   * Reverses the row, which puts the avatar on the opposite side.
   */
  isOwn?: boolean;
  heights: readonly number[];
}

/**
 * Heights are unscaled here and go through verticalScale when rendered; two heights in one entry
 * are two bubbles sharing an avatar.
 */
const TALK: readonly Bubbles[] = [
  { heights: [36, 58] },
  { heights: [36] },
  { isOwn: true, heights: [58, 36] },
];

/** The skeleton of a conversation. */
export const ChatLoading = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <View style={[styles.page, style]}>
    <Skeleton>
      {TALK.map(({ isOwn, heights }, place) => (
        <View key={place} style={[styles.speaker, isOwn && styles.own]}>
          <View style={styles.avatar} />
          <View style={styles.bubbles}>
            {heights.map((height, bubble) => (
              <View key={bubble} style={[styles.bubble, { height: verticalScale(height) }]} />
            ))}
          </View>
        </View>
      ))}
    </Skeleton>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'flex-end', padding: scale(12), backgroundColor: Colors.LIGHTBLUE },
  speaker: { flexDirection: 'row', alignItems: 'flex-end', gap: scale(8), marginTop: verticalScale(8) },
  own: { flexDirection: 'row-reverse' },
  avatar: {
    width: scale(28),
    height: scale(28),
    borderRadius: scale(14),
    backgroundColor: Colors.LIGHTERGRAY,
  },
  bubbles: { gap: verticalScale(2) },
  bubble: { width: scale(180), borderRadius: scale(18), backgroundColor: Colors.LIGHTERGRAY },
});
