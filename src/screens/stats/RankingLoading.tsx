/*
 * Shows three placeholder rows while a ranking loads, with the row style and spacing of
 * `RankedPlayerRow` so that little moves when the players appear.
 */
import { StyleSheet, View } from 'react-native';
import { Bone, Colors, scale, Skeleton, Text, verticalScale } from '~/components/ui';
import { rankingStyles } from './RankedPlayerRow';

/** The skeleton of a list of ranked players. */
export const RankingLoading = () => (
  <Skeleton>
    {[1, 2, 3].map((place) => (
      <View key={place} style={[rankingStyles.row, styles.row]}>
        <Text size={15} weight={700} color={Colors.DARKGRAY} align="center" style={styles.place}>
          {place}
        </Text>
        <Bone width={42} height={42} />
        <Bone width={80} height={10} style={styles.name} />
        <Bone width={16} height={10} style={styles.figure} />
        <Bone width={16} height={10} style={styles.figure} />
      </View>
    ))}
  </Skeleton>
);

/**
 * Each figure takes 16 + 2 × 22 = 60 at a scale of 1, the width of a real column. The automatic
 * margin after the name pushes both figures to the right.
 */
const styles = StyleSheet.create({
  row: { paddingVertical: verticalScale(7) },
  place: { width: scale(24), marginRight: scale(6) },
  name: { marginLeft: scale(9), marginRight: 'auto' },
  figure: { marginHorizontal: scale(22) },
});
