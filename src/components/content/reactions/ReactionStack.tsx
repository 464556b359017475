/*
 * Shows up to three kinds of reaction, and returns null where nobody but the user has reacted. The
 * user's id comes from the stores, and the summary helper drops it from both the kinds and the
 * count.
 */
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { Reactions } from '~/stores/content';
import { ReactionEmoji } from './ReactionButton';
import { compactCount, othersReactions } from './summary';

/** The reactions of other people as overlapping icons, with their count. */
export function ReactionStack({ reactions, onPress }: { reactions: Reactions; onPress: () => void }) {
  // The count covers people of all kinds, so it can exceed what the icons suggest.
  const { kinds, count } = othersReactions(reactions, stores.states.user.userId);
  if (!kinds.length) return null;
  // The same short text, such as 1.2K, is drawn and read aloud. With three kinds, the icons get
  // the z-indexes 3, 2 and 1, so each one covers the edge of the next.
  const total = compactCount(count);
  return (
    <Touchable aria-label={i18n.s('content:reactions', { total })} onPress={onPress} style={styles.row}>
      {kinds.map((kind, index) => (
        <View key={kind} style={[styles.rim, index > 0 && styles.overlap, { zIndex: kinds.length - index }]}>
          <ReactionEmoji reaction={kind} size={18} />
        </View>
      ))}
      <Text size={12} style={styles.count}>
        {total}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  rim: { padding: scale(1.5), borderRadius: scale(12), backgroundColor: Colors.WHITE },
  overlap: { marginLeft: scale(-6) },
  count: { marginLeft: scale(4) },
});
