/*
 * Outlines one day of the schedule while its data loads: a bone for the heading, then three rows
 * with a time, a disc and three lines of words. The widths 170, 130 and 190 also serve as React
 * keys, so they must differ from one another.
 */
import { StyleSheet, View } from 'react-native';
import { scale, verticalScale } from '~/common/scaling';
import { Bone, Skeleton } from '~/components/ui';

/** The skeleton of a day and its first rows. */
export const MyActivitiesLoading = () => (
  <Skeleton style={styles.page}>
    <Bone width={70} height={16} style={styles.day} />
    {[170, 130, 190].map((width) => (
      <View key={width} style={styles.row}>
        <Bone width={46} height={13} />
        <Bone width={34} height={34} style={styles.disc} />
        <View style={styles.words}>
          <Bone width={width} height={14} />
          <Bone width={110} height={10} />
          <Bone width={140} height={16} />
        </View>
      </View>
    ))}
  </Skeleton>
);

/**
 * `words` takes the width left beside the time and the disc.
 */
const styles = StyleSheet.create({
  page: { paddingTop: verticalScale(14), paddingHorizontal: scale(16) },
  day: { marginBottom: verticalScale(6) },
  row: { flexDirection: 'row', paddingVertical: verticalScale(12) },
  disc: { marginLeft: scale(22) },
  words: { flex: 1, gap: scale(7), marginLeft: scale(10) },
});
