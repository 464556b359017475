import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { Bone, Skeleton } from '~/components/ui';

export const KudosLoading = () => (
  <View style={styles.page}>
    <Skeleton style={styles.group}>
      <Bone width={130} height={16} />
      <View style={styles.row}>
        {[0, 1, 2].map((place) => (
          <Bone key={place} width={58} height={58} />
        ))}
      </View>
    </Skeleton>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  group: { padding: scale(16), gap: verticalScale(14) },
  row: { flexDirection: 'row', gap: scale(26) },
});
