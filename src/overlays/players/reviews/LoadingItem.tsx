/*
 * Draws four bars on a white rounded card, to hold the place of a review while it loads.
 */
import { StyleSheet } from 'react-native';
import { Bone, Colors, scale, Skeleton } from '~/components/ui';

/** The placeholder of a review card. */
export const LoadingItem = () => (
  <Skeleton style={styles.card}>
    <Bone width={100} height={10} />
    <Bone width={160} height={8} />
    <Bone width={220} height={8} />
    <Bone width={220} height={8} />
  </Skeleton>
);

/**
 * The margin belongs to the card itself, so users of it need no wrapper.
 */
const styles = StyleSheet.create({
  card: {
    gap: scale(10),
    margin: scale(12),
    padding: scale(16),
    borderRadius: scale(16),
    backgroundColor: Colors.WHITE,
  },
});
