/*
 * Shows the message that a reply refers to, in one of three states: the found message with
 * preview, author and summary, a short notice when it is gone, or an ellipsis until the answer is
 * in. The lookup is left to answeredMessage, whose result is observable, so the quote fills in by
 * itself once a request completes. A press sends a scroll event on the app's bus, under a name
 * that contains the channel id.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, SvgIcon, Text, Touchable, verticalScale } from '~/components/ui';
import stores from '~/stores';
import type { Channel } from '~/stores/channels';
import { answeredMessage, summaryOf } from './answered';
import { AnsweredPreview } from './AnsweredPreview';

interface Props {
  channel: Channel;
  replyToId: string;
  /** The reply's bubble overlaps the bottom of the quote. */
  isOverBubble: boolean;
  disabled?: boolean;
}

/** The quoted message above a reply. Pressing it scrolls to the original. */
export const ReplyTo = observer(({ channel, replyToId, isOverBubble, disabled }: Props) => {
  // This runs on every render and may start a request. Repeated renders cost nothing more, because
  // answeredMessage keeps one entry for each channel and id.
  const { message, isGone } = answeredMessage(channel, replyToId);
  // While there is no message, a press does nothing, since there is no place to scroll to.
  const show = () =>
    message && stores.states.app.bus.emit(`channels.${channel.id}.scrollToMsgId`, { id: message.messageId });
  return (
    <Touchable onPress={disabled ? undefined : show} style={[styles.quote, isOverBubble && styles.covered]}>
      {message && <AnsweredPreview message={message} />}
      <View style={styles.words}>
        <View style={styles.author}>
          <SvgIcon name="ico-reply-fill" size={12} />
          <Text size={12} weight={700} numberOfLines={1} style={styles.shrinks}>
            {message?.user?.name}
          </Text>
        </View>
        <Text size={12} weight={500} color={Colors.DARKGRAY} numberOfLines={2}>
          {message ? summaryOf(message) : isGone ? i18n.s('common:not_available.short') : '…'}
        </Text>
      </View>
    </Touchable>
  );
});

/**
 * The covered style pulls the bubble up by 13 units. With the gap of 4 in UserMessage's column the
 * overlap is 9, and the bottom padding of 15 leaves 6 units clear under the words. Change these
 * three numbers together.
 */
const styles = StyleSheet.create({
  quote: {
    flexDirection: 'row',
    gap: scale(8),
    maxWidth: '100%',
    paddingVertical: verticalScale(7),
    paddingHorizontal: scale(11),
    borderRadius: scale(14),
    backgroundColor: Colors.LIGHTERGRAY,
  },
  covered: { marginBottom: verticalScale(-13), paddingBottom: verticalScale(15) },
  words: { flexShrink: 1 },
  author: { flexDirection: 'row', alignItems: 'center', gap: scale(4) },
  shrinks: { flexShrink: 1 },
});
