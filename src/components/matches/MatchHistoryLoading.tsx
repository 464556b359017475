/*
 * Shows three placeholder cards while the match history loads. They are half as wide as the grid,
 * which wraps, so the third one starts a second row, like the real cards.
 */
import { StyleSheet, View } from 'react-native';
import { Bone, Colors, scale, Skeleton } from '~/components/ui';

export const MatchHistoryLoading = () => (
  <Skeleton style={styles.grid}>
    {[1, 2, 3].map((key) => (
      <View key={key} style={styles.card}>
        <Bone width={120} height={12} />
        <Bone width={56} height={12} />
      </View>
    ))}
  </Skeleton>
);

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  card: {
    width: '50%',
    gap: scale(10),
    padding: scale(20),
    borderRightWidth: 1,
    borderBottomWidth: 1,
    borderColor: Colors.LIGHTERGRAY,
  },
});
