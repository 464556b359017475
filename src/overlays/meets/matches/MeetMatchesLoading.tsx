/*
 * Draws the placeholder for matches that are still loading: for each round a bar in place of the
 * heading and two cards side by side.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { Bone, Skeleton } from '~/components/ui';

/**
 * Passing 2 gives two blocks with four cards in all. Indexes will do as keys, since the blocks are
 * alike and never reordered.
 */
export const MeetMatchesLoading = ({ rounds }: { rounds: number }) => (
  <Skeleton>
    {Array.from({ length: rounds }, (_, round) => (
      <View key={round} style={styles.round}>
        <Bone width={110} height={14} />
        <View style={styles.cards}>
          {[0, 1].map((card) => (
            <View key={card} style={styles.card}>
              <Bone width={32} height={32} />
              <Bone width={84} height={10} />
            </View>
          ))}
        </View>
      </View>
    ))}
  </Skeleton>
);

const styles = StyleSheet.create({
  round: { gap: verticalScale(10), padding: scale(12) },
  cards: { flexDirection: 'row', gap: scale(8) },
  card: {
    flex: 1,
    gap: scale(12),
    padding: scale(12),
    borderWidth: 1,
    borderRadius: scale(12),
    borderColor: Colors.WHITEGRAY,
  },
});
