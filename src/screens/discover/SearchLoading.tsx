/*
 * Draws three skeleton cards, each with a row and, if asked for, a banner above it. The row widths
 * 190, 150 and 170 are also the React keys, so they must stay distinct.
 */
import { StyleSheet } from 'react-native';
import { Bone, Card, RowSkeleton, scale, Skeleton } from '~/components/ui';

/** The placeholder of a list of cards. */
export const SearchLoading = ({ hasBanner }: { hasBanner?: boolean }) => (
  <Skeleton>
    {[190, 150, 170].map((width) => (
      <Card key={width} style={styles.card}>
        {hasBanner && <Bone width={294} height={80} radius={12} style={styles.banner} />}
        <RowSkeleton width={width} />
      </Card>
    ))}
  </Skeleton>
);

const styles = StyleSheet.create({
  card: { marginHorizontal: scale(12), marginBottom: scale(12), paddingVertical: scale(14) },
  banner: { alignSelf: 'center' },
});
