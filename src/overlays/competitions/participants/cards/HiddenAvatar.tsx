import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, SvgIcon } from '~/components/ui';

/** The placeholder avatar of a player on a hidden roster. */
export const HiddenAvatar = ({ size }: { size: number }) => (
  <View style={[styles.disc, { width: scale(size), height: scale(size), borderRadius: scale(size / 2) }]}>
    <SvgIcon
      name="ico-eyeslash"
      size={size / 2}
      color={Colors.DARKGRAY}
      label={i18n.s('matches:hidden_player')}
    />
  </View>
);

const styles = StyleSheet.create({
  disc: { alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.LIGHTERGRAY },
});
