import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { MeetParticipantAvatar } from '~/components/participants';
import { Colors, IconButton, scale, Text } from '~/components/ui';
import stores from '~/stores';
import type { MeetParticipant } from '~/stores/meets';

/** Who collects the fee, with a way to message them. */
export const CollectorStrip = observer(({ collector }: { collector: MeetParticipant }) => {
  const { userId } = stores.states.user;
  const goToChat = () =>
    stores.services.navigation.post(`/overlays/chats/by-participants/${userId},${collector.referenceId}`);
  return (
    <View style={styles.strip}>
      <MeetParticipantAvatar participant={collector} size={38} />
      <View style={styles.names}>
        <Text type="item">{collector.name}</Text>
        <Text type="note">{i18n.s('payment:payment_collector')}</Text>
      </View>
      {collector.referenceId !== userId && (
        <IconButton
          icon="ico-chat"
          color={Colors.BLUE}
          label={i18n.s('payment:message_collector', { name: collector.name ?? '' })}
          onPress={goToChat}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    paddingVertical: scale(12),
    paddingLeft: scale(16),
    paddingRight: scale(6),
  },
  names: { flex: 1 },
});
