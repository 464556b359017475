import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { scale, verticalScale } from '~/common/scaling';
import { Bone, Skeleton } from '~/components/ui';
import { smallCardStyles } from './SmallCard';

/** Matches the height of a typical meet card, so that a conversation doesn't jump when the meet loads. */
export const MeetCardLoading = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <Skeleton style={[smallCardStyles.card, styles.card, style]}>
    <View style={styles.when}>
      <Bone width={22} height={22} />
      <Bone width={40} height={9} />
      <Bone width={48} height={11} />
    </View>
    <View style={styles.words}>
      <Bone width={60} height={16} />
      <Bone width={130} height={13} />
      <Bone width={100} height={9} />
      <Bone width={90} height={18} />
    </View>
  </Skeleton>
);

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    gap: scale(9),
    paddingHorizontal: scale(10),
    paddingVertical: verticalScale(11),
  },
  when: { width: scale(61), alignItems: 'center', gap: scale(8) },
  words: { gap: scale(8) },
});
