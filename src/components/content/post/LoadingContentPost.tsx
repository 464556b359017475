import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Bone, cardStyle, scale, Skeleton } from '~/components/ui';

/** The skeleton of a post card; shorter in a horizontal list. */
export const LoadingContentPost = ({
  horizontal,
  style,
}: {
  horizontal?: boolean;
  style?: StyleProp<ViewStyle>;
}) => (
  <Skeleton style={[cardStyle, styles.card, style]}>
    <View style={styles.header}>
      <Bone width={36} height={36} />
      <View style={styles.lines}>
        <Bone width={70} height={12} />
        <Bone width={120} height={8} />
      </View>
    </View>
    <Bone width={260} height={14} />
    <Bone width={220} height={8} />
    {!horizontal && (
      <>
        <Bone width={280} height={8} />
        <Bone width={260} height={8} />
        <Bone width={280} height={45} radius={12} style={styles.actions} />
      </>
    )}
  </Skeleton>
);

const styles = StyleSheet.create({
  card: { gap: scale(10), padding: scale(14) },
  header: { flexDirection: 'row', alignItems: 'center', gap: scale(12) },
  lines: { gap: scale(8) },
  actions: { width: '100%' },
});
