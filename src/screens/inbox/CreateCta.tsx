import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, IconButton, scale, verticalScale } from '~/components/ui';
import stores from '~/stores';

/** Starts a new chat. */
export const CreateCta = () => (
  <IconButton
    icon="ico-write"
    size={24}
    color={Colors.WHITE}
    label={i18n.s('CreateChatOverlay:new_message')}
    onPress={() => void stores.services.navigation.post('/overlays/chat/create')}
    style={styles.button}
  />
);

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    right: scale(16),
    bottom: verticalScale(84),
    width: scale(56),
    height: scale(56),
    borderRadius: scale(28),
    backgroundColor: Colors.BLUE,
    boxShadow: `0 ${scale(8)}px ${scale(20)}px ${scale(-4)}px rgba(51, 54, 253, 0.5)`,
  },
});
