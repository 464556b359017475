/*
 * Renders the quoted message above the input while the channel's draft has a replyToId, and
 * nothing otherwise. Pressing the quote emits an event on the app bus, which the channel's message
 * list answers by scrolling to that message. The cancel button clears replyToId on the draft
 * itself and leaves the rest of the draft alone.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, IconButton, scale, Text, Touchable, verticalScale } from '~/components/ui';
import stores from '~/stores';
import type { Channel } from '~/stores/channels';
import { answeredMessage, summaryOf } from '../message/answered';
import { AnsweredPreview } from '../message/AnsweredPreview';

/** Above the field: the message being replied to. */
export const ReplyingTo = observer(({ channel }: { channel: Channel }) => {
  const draft = channel.draftMessage;
  if (!draft?.replyToId) return null;
  // The message may be undefined, so preview, name and summary are each guarded, while the label
  // and the cancel button are shown regardless.
  const { message } = answeredMessage(channel, draft.replyToId);
  // No indicate flag is sent, so ChatMessages uses its default of true and highlights the message
  // after scrolling.
  const show = () =>
    stores.states.app.bus.emit(`channels.${channel.id}.scrollToMsgId`, { id: draft.replyToId });
  return (
    <View style={styles.row}>
      <Touchable onPress={show} style={styles.quote}>
        {message && <AnsweredPreview message={message} />}
        <View style={styles.words}>
          <Text size={12} weight={700} numberOfLines={1}>
            {i18n.s('Chat:replying_to')}
            {message?.user?.name}
          </Text>
          <Text size={12} weight={500} color={Colors.DARKGRAY} numberOfLines={1}>
            {message && summaryOf(message)}
          </Text>
        </View>
      </Touchable>
      <IconButton
        icon="ico-cancel"
        size={18}
        label={i18n.s('common:cancel')}
        onPress={() => (draft.replyToId = null)}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    paddingTop: verticalScale(8),
    paddingLeft: scale(16),
    paddingRight: scale(4),
  },
  quote: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(8),
    paddingLeft: scale(10),
    borderLeftWidth: scale(3),
    borderLeftColor: Colors.BLUE,
  },
  words: { flex: 1 },
});
