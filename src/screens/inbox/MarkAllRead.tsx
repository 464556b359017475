import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, SvgIcon, Text, Touchable, verticalScale } from '~/components/ui';

export const MarkAllRead = ({ onPress }: { onPress: () => void }) => (
  <Touchable onPress={onPress} style={styles.row}>
    <SvgIcon name="ico-check-list" size={18} color={Colors.BLUE} />
    <Text size={14} weight={700} color={Colors.BLUE}>
      {i18n.s('channels:mark_all_read')}
    </Text>
  </Touchable>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    minHeight: verticalScale(44),
    paddingHorizontal: scale(16),
    backgroundColor: Colors.LIGHTBLUE,
  },
});
