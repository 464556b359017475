/*
 * Lays out one row of the chat: an optional date, the unread divider, the author's name, and then
 * the message in the component for its type. The neighbouring messages passed in decide which of
 * these appear and how close the row sits to the one above. The conversation supplies the channel
 * and the position of the divider. The message body is wrapped in Entrance, so only the body
 * animates while the date, divider and name stay still.
 */
import { ChannelMessageType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, Text, verticalScale } from '~/components/ui';
import stores from '~/stores';
import type { ChannelMessage as Message } from '~/stores/channels';
import type { Conversation } from '../list/Conversation';
import { Entrance } from './Entrance';
import { GateMessage } from './GateMessage';
import { areOneRun, authorAbove, newDay } from './neighbours';
import { SystemMessage } from './SystemMessage';
import { UserMessage } from './UserMessage';

interface Props {
  conversation: Conversation;
  message: Message;
  /** The message above. */
  older?: Message;
  /** The nearest message above that can carry a date. */
  dated?: Message;
  /** The message below. */
  newer?: Message;
}

const { Gate, System, User } = ChannelMessageType;

/** One row of a conversation, below its date, unread divider and author name, where those apply. */
export const ChatMessage = observer(({ conversation, message, older, dated, newer }: Props) => {
  const { channel, firstUnreadId } = conversation;
  // Compares with the nearest datable message instead of the direct neighbour, because the row
  // above may be one that can't carry a date.
  const day = newDay(message, dated);
  // firstUnreadId is observable and read here, so rows render again when the conversation moves or
  // clears the divider. While it is null, no row matches.
  const isFirstUnread = message.messageId === firstUnreadId;
  // The rendered name is hidden from screen readers, since MessageText already puts the speaker
  // into its spoken label.
  const author = authorAbove(channel, message, older, stores.states.user.userId);
  // True when the row continues the run above it, which reduces the top padding from 8 to 2. A
  // date or divider in between breaks the run visually, and so does a missing older message, so
  // those rows keep the wide gap.
  const advancingSide = older && areOneRun(message, older) && !day && !isFirstUnread;
  return (
    <View style={advancingSide ? styles.sameSpeaker : styles.row}>
      {day && (
        <View style={styles.day}>
          <Text size={10.5} color={Colors.DARKGRAY}>
            {day}
          </Text>
        </View>
      )}
      {isFirstUnread && <UnreadMark />}
      {author && (
        <Text size={11.5} color={Colors.DARKGRAY} numberOfLines={1} aria-hidden style={styles.author}>
          {author}
        </Text>
      )}
      <Entrance message={message}>
        {message.typeId === User && <UserMessage channel={channel} message={message} newer={newer} />}
        {message.typeId === System && <SystemMessage channel={channel} message={message} />}
        {message.typeId === Gate && <GateMessage message={message} />}
      </Entrance>
    </View>
  );
});

const UnreadMark = () => (
  <View style={styles.unread}>
    <View style={styles.line} />
    <Text size={10.5} weight={700} color={Colors.BLUE}>
      {i18n.s('common:unread')}
    </Text>
    <View style={styles.line} />
  </View>
);

const styles = StyleSheet.create({
  row: { paddingHorizontal: scale(12), paddingTop: verticalScale(8) },
  sameSpeaker: { paddingHorizontal: scale(12), paddingTop: verticalScale(2) },
  day: {
    alignSelf: 'center',
    marginVertical: verticalScale(4),
    paddingVertical: verticalScale(3),
    paddingHorizontal: scale(12),
    borderRadius: scale(24),
    backgroundColor: Colors.LIGHTERGRAY,
  },
  unread: { flexDirection: 'row', alignItems: 'center', gap: scale(8), marginVertical: verticalScale(4) },
  line: { flex: 1, height: 1, backgroundColor: Colors.BLUE, opacity: 0.3 },
  author: { marginLeft: scale(49), marginBottom: verticalScale(3) },
});
