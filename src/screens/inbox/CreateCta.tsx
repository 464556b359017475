import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { FloatingButton, scale } from '~/components/ui';
import stores from '~/stores';

/** Starts a new chat. */
export const CreateCta = () => (
  <FloatingButton
    icon="ico-write"
    label={i18n.s('CreateChatOverlay:new_message')}
    onPress={() => void stores.services.navigation.post('/overlays/chat/create')}
    style={styles.button}
  />
);

const styles = StyleSheet.create({
  button: { bottom: scale(16) },
});
