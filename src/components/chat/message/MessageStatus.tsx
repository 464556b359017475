/*
 * Shows a note while a message is being sent and a retry button once it has failed; for other
 * states it renders nothing. As an observer it follows the status, so the button gives way to the
 * note when a retry sets the message to sending.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import { type Channel, type ChannelMessage, ChannelMessageStatus } from '~/stores/channels';

/** The sending or failed state of an outgoing message. */
export const MessageStatus = observer(
  ({ channel, message }: { channel: Channel; message: ChannelMessage }) => {
    if (message.status === ChannelMessageStatus.Sending)
      return <Text type="note">{i18n.s('common:sending')}</Text>;
    if (message.status !== ChannelMessageStatus.Failed) return null;
    const retry = () => stores.services.channels.messaging.retryMessage(channel.id, message);
    return (
      <Touchable onPress={retry} style={styles.again}>
        <SvgIcon name="ico-reset" size={18} color={Colors.RED} />
        <Text size={10.5} weight={700} color={Colors.RED}>
          {i18n.s('Chat:retry')}
        </Text>
      </Touchable>
    );
  },
);

/**
 * The icon is only 18 wide, so the minimum of 44 each way keeps the button easy to hit.
 */
const styles = StyleSheet.create({
  again: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center', gap: scale(2) },
});
