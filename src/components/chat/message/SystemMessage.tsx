/*
 * Shows an event as a notice, with its description as the text and two optional parts below it: a
 * pressable detail and the attachments. Both strings come from systemEvents and are computed on
 * each render, so they follow the stores they read. A press on the detail leads to the meet that
 * the channel refers to.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors, Text, Touchable, verticalScale } from '~/components/ui';
import stores from '~/stores';
import type { Channel, ChannelMessage } from '~/stores/channels';
import { MessageAttachments } from '../attachments/MessageAttachments';
import { Notice } from './Notice';
import { eventDetail, eventText } from './systemEvents';

/** A system message about an event in the chat's meet or competition. */
export const SystemMessage = observer(
  ({ channel, message }: { channel: Channel; message: ChannelMessage }) => {
    // Null for an event that brings no new place, time or fee, which leaves out the link.
    const detail = eventDetail(channel, message);
    const { navigation } = stores.services;
    // Both steps use the same address. The pop is awaited, so the post begins only after it has
    // finished.
    const openMeet = async () => {
      const address = `/overlays/meet-detail/${channel.referenceId}`;
      await navigation.popByUrlFragment(address);
      await navigation.post(address);
    };
    return (
      <Notice
        below={
          <>
            {detail && (
              <Touchable role="link" onPress={openMeet}>
                <Text size={11} weight={700} align="center" color={Colors.BLUE}>
                  {detail}
                </Text>
              </Touchable>
            )}
            {message.attachments.length > 0 && (
              <View style={styles.cards}>
                <MessageAttachments channel={channel} message={message} />
              </View>
            )}
          </>
        }
      >
        {eventText(channel, message)}
      </Notice>
    );
  },
);

const styles = StyleSheet.create({ cards: { marginTop: verticalScale(4) } });
