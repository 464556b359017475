/*
 * Draws the bar at the top of the account page: back at the left, settings and help at the right,
 * pushed there by the flexible space between them. Going back is left to the parent, while the
 * other two buttons post their routes themselves.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { BackButton, IconButton, TopSpace } from '~/components/ui';
import stores from '~/stores';

/** Stays fixed while the page scrolls beneath it. */
export const AccountHeader = ({ onBack }: { onBack: () => void }) => {
  // Returns a handler instead of navigating, so it can be called while rendering and posts the
  // route only on a press.
  const open = (uri: string) => () => stores.services.navigation.post(uri);
  return (
    <View style={styles.head}>
      <TopSpace extraSpace={8} />
      <View style={styles.row}>
        <BackButton onPress={onBack} />
        <View style={styles.space} />
        <IconButton
          icon="ico-settings"
          size={22}
          label={i18n.s('settings:settings')}
          onPress={open('/overlays/settings')}
        />
        <IconButton
          icon="ico-question-mark-circle"
          size={22}
          label={i18n.s('common:help')}
          onPress={open('/overlays/help')}
        />
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  head: { paddingBottom: verticalScale(4), backgroundColor: Colors.YELLOW },
  row: { flexDirection: 'row', paddingHorizontal: scale(6) },
  space: { flex: 1 },
});
