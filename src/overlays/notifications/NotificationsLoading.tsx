import { StyleSheet, View } from 'react-native';
import { scale, verticalScale } from '~/common/scaling';
import { Bone, cardStyle, Skeleton } from '~/components/ui';

const DAYS = [[170], [130, 190]];

/** The skeleton of the notification list. */
export const NotificationsLoading = () => (
  <Skeleton style={styles.page}>
    {DAYS.map((widths) => (
      <View key={widths.length} style={styles.day}>
        <Bone width={80} height={15} />
        {widths.map((width) => (
          <View key={width} style={[cardStyle, styles.row]}>
            <Bone width={34} height={34} />
            <View style={styles.words}>
              <Bone width={width} height={12} />
              <Bone width={200} height={12} />
              <Bone width={80} height={9} />
            </View>
          </View>
        ))}
      </View>
    ))}
  </Skeleton>
);

const styles = StyleSheet.create({
  page: { gap: verticalScale(14), padding: scale(16) },
  day: { gap: verticalScale(12) },
  row: { flexDirection: 'row', gap: scale(11), padding: scale(10) },
  words: { flex: 1, gap: scale(7) },
});
