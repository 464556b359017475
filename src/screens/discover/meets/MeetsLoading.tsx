/*
 * Draws a still picture of the meets list while the first response is awaited: one day heading and
 * three cards. Each row repeats the layout of a real meet, with a time column at the left and a
 * card filling the rest.
 */
import { StyleSheet, View } from 'react-native';
import { Bone, Card, scale, Skeleton } from '~/components/ui';

/** The placeholder of a day and its meets, as high as those in the list. */
export const MeetsLoading = () => (
  <Skeleton>
    <Bone width={56} height={16} style={styles.day} />
    {[1, 2, 3].map((row) => (
      <View key={row} style={styles.row}>
        <View style={styles.time}>
          <Bone width={48} height={12} />
        </View>
        <Card style={styles.card}>
          <View style={styles.line}>
            <Bone width={15} height={15} />
            <Bone width={90} height={10} />
          </View>
          <Bone width={150} height={14} />
          <Bone width={120} height={10} />
          <Bone width={150} height={24} />
        </Card>
      </View>
    ))}
  </Skeleton>
);

/**
 * The time column's 72 and the row's paddings equal those of the real rows, so the cards do not
 * shift sideways when the meets arrive. A change there has to be repeated here.
 */
const styles = StyleSheet.create({
  day: { marginLeft: scale(16), marginTop: scale(7), marginBottom: scale(11) },
  row: { flexDirection: 'row', paddingRight: scale(12), paddingBottom: scale(10) },
  time: { width: scale(72), marginTop: scale(15), alignItems: 'center' },
  card: { flex: 1, justifyContent: 'space-between', height: scale(118), padding: scale(12) },
  line: { flexDirection: 'row', alignItems: 'center', gap: scale(5) },
});
