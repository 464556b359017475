/*
 * Draws the text part of a chat message. The bubble takes its corner and colour from whose message
 * it is, then the sending or failed state is layered on top, and the words themselves go to
 * MessageText together with the speaker and an optional time. A separate bubble stands in for a
 * deleted message and tells only who removed it.
 */
import { observer } from 'mobx-react-lite';
import { use } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { formatUTCTimestamp } from '~/common/time';
import { truncateString } from '~/common/utilities';
import { Colors, scale, Text, verticalScale } from '~/components/ui';
import { type ChannelMessage, ChannelMessageStatus } from '~/stores/channels';
import { BubbleColor } from './BubbleColor';
import { MessageText } from './MessageText';
import { showsTime } from './neighbours';
import { speakerOf } from './systemEvents';

interface Props {
  message: ChannelMessage;
  newer?: ChannelMessage;
  isOwn: boolean;
  isInMenu: boolean;
}

/** Longer texts are shortened in the menu, to leave room for its actions. */
const LONGEST_IN_MENU = 250;

/** The text of a message; nothing for one with attachments only. */
export const Bubble = observer(({ message, newer, isOwn, isInMenu }: Props) => {
  const { content, createdAt, status } = message;
  // Applies to other people's bubbles only; own ones take their colour from the styles. The failed
  // style comes last in the list, so its background wins over either.
  const color = use(BubbleColor);
  if (!content) return null;
  const hasFailed = status === ChannelMessageStatus.Failed;
  // In the list a failed message has no time, and showsTime decides for the rest by looking at the
  // message below. In the menu the time is present in each case, even beside the failure line.
  const hasTime = isInMenu || (!hasFailed && showsTime(message, newer));
  return (
    <View
      style={[
        styles.bubble,
        isOwn ? styles.own : [styles.other, { backgroundColor: color }],
        status === ChannelMessageStatus.Sending && styles.onItsWay,
        hasFailed && styles.failed,
      ]}
    >
      <MessageText
        speaker={speakerOf(message)}
        text={isInMenu ? truncateString(content, LONGEST_IN_MENU) : content}
        isOwn={isOwn}
        time={hasTime ? formatUTCTimestamp(createdAt, i18n.s('datetime:time_format')) : null}
      />
      {hasFailed && (
        <Text size={11} weight={700} color={Colors.RED}>
          {i18n.s('Chat:failed_to_send')}
        </Text>
      )}
    </View>
  );
});

/**
 * deletedBy is compared with the message's author, not with the current user, so "self" means that
 * the author removed it.
 */
export const DeletedBubble = observer(({ message: { deletedBy, userId } }: { message: ChannelMessage }) => (
  <View style={[styles.bubble, styles.other, styles.deleted]}>
    <Text size={14} weight={500} color={Colors.DARKGRAY}>
      {i18n.s(deletedBy === userId ? 'Chat:message.deleted.self' : 'Chat:message.deleted.admin')}
    </Text>
  </View>
));

const styles = StyleSheet.create({
  bubble: {
    // Lets a long URL wrap instead of widening the bubble.
    maxWidth: '100%',
    paddingVertical: verticalScale(8),
    paddingHorizontal: scale(13),
    borderRadius: scale(18),
  },
  other: { borderBottomLeftRadius: scale(5) },
  own: { borderBottomRightRadius: scale(5), backgroundColor: Colors.YELLOW },
  onItsWay: { opacity: 0.6 },
  failed: { backgroundColor: Colors.LIGHTRED },
  deleted: { borderWidth: 1, borderColor: Colors.LIGHTGRAY, backgroundColor: Colors.WHITE },
});
