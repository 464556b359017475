/*
 * Draws three placeholder cards while a sheet loads, either full width or, with `isHalfWidth`, two
 * to a row.
 */
import { StyleSheet, View } from 'react-native';
import { Bone, Card, scale, Skeleton } from '~/components/ui';

/** The skeleton of the sheets' cards: a title above a few faces. */
export const CardsLoading = ({ isHalfWidth }: { isHalfWidth?: boolean }) => (
  <Skeleton style={styles.cards}>
    {[0, 1, 2].map((card) => (
      <Card key={card} style={[styles.card, isHalfWidth && styles.half]}>
        <Bone width={80} height={12} />
        <Bone width={120} height={9} />
        <View style={styles.faces}>
          {[0, 1, 2].map((face) => (
            <Bone key={face} width={38} height={38} />
          ))}
        </View>
      </Card>
    ))}
  </Skeleton>
);

/**
 * Two halves take 96.4% of the row, and `space-between` turns the remaining 3.6% into the gap. The
 * third card wraps to a row of its own.
 */
const styles = StyleSheet.create({
  cards: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    rowGap: scale(12),
    paddingHorizontal: scale(12),
  },
  card: { width: '100%', gap: scale(12), padding: scale(14) },
  half: { width: '48.2%' },
  faces: { flexDirection: 'row', gap: scale(6) },
});
