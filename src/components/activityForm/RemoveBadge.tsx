/*
 * Draws a small round cross button that overhangs a corner of its parent and passes the tap to
 * `onPress`; `name` goes into the accessibility label, so several badges side by side can be told
 * apart.
 */
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, SvgIcon, Touchable } from '~/components/ui';

/** A small cross over the top right corner of its parent. */
export const RemoveBadge = ({ name, onPress }: { name: string; onPress: () => void }) => (
  <Touchable
    aria-label={i18n.s('UpsertMeetOverlay:remove_named', { name })}
    onPress={onPress}
    style={styles.area}
  >
    <View style={styles.disc}>
      <SvgIcon name="ico-cancel" size={10} color={Colors.WHITE} />
    </View>
  </Touchable>
);

/**
 * The padding widens the touch area to 30 units around a 20-unit disc. Placed 10 outside the
 * corner, it leaves the disc overhanging by 5.
 */
const styles = StyleSheet.create({
  area: { position: 'absolute', top: -scale(10), right: -scale(10), padding: scale(5) },
  disc: {
    width: scale(20),
    height: scale(20),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(10),
    backgroundColor: Colors.DARKGRAY,
    boxShadow: `0 0 0 ${scale(2)}px ${Colors.WHITE}`,
  },
});
