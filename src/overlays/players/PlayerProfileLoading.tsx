import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { Bone, Skeleton } from '~/components/ui';
import { ProfileBar } from './ProfileBar';

/** The skeleton of the profile's header. */
export const PlayerProfileLoading = observer(({ onBack }: { onBack: () => void }) => (
  <View style={styles.page}>
    <ProfileBar onBack={onBack} />
    <Skeleton style={styles.head}>
      <Bone width={82} height={82} />
      <View style={styles.lines}>
        <Bone width={170} height={20} />
        <Bone width={100} height={10} />
        <Bone width={70} height={10} />
      </View>
    </Skeleton>
  </View>
));

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  head: { flexDirection: 'row', gap: scale(18), paddingHorizontal: scale(20) },
  lines: { gap: verticalScale(10), paddingTop: verticalScale(8) },
});
