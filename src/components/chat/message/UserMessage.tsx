/*
 * Lays out one user message as a row: the avatar slot, the status, the actions, and a menu area
 * that holds the quote, bubble, attachments and reactions. Ownership decides the side and on which
 * side of the bubble the actions stand. The same component also draws the copy inside the menu,
 * where it leaves out status, actions and reactions and disables the quote and the avatar. A
 * deleted message keeps its row, but only a placeholder bubble remains in it.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { scale, verticalScale } from '~/components/ui';
import stores from '~/stores';
import type { Channel, ChannelMessage } from '~/stores/channels';
import { MessageAttachments } from '../attachments/MessageAttachments';
import { Bubble, DeletedBubble } from './Bubble';
import { MessageActions } from './MessageActions';
import { MessageMenuArea } from './MessageMenuArea';
import { MessageStatus } from './MessageStatus';
import { areOneRun } from './neighbours';
import { Reactions, summed } from './Reactions';
import { ReplyTo } from './ReplyTo';

interface Props {
  channel: Channel;
  message: ChannelMessage;
  /** The message below. */
  newer?: ChannelMessage;
  /** The copy in the menu is not interactive. */
  isInMenu?: boolean;
}

/**
 * The avatar's slot keeps this width even when it is empty, so the bubbles of a run line up. Only
 * the lowest message of a run fills it: of three in a row by one author, the upper two have a
 * newer neighbour in the same run and leave it blank. The copy in the menu stands alone and shows
 * the avatar regardless.
 */
const AVATAR = 28;

/** A user's message: own ones on the right, other people's on the left beside their avatar. */
export const UserMessage = observer(({ channel, message, newer, isInMenu = false }: Props) => {
  const isOwn = message.userId === stores.states.user.userId;
  const isDeleted = message.deletedAt !== null;
  // A message without text and attachments has nothing to draw, even if it is a reply. Deleted
  // messages are exempt, because their placeholder needs neither.
  if (!isDeleted && !message.content && !message.attachments.length) return null;
  // Computed once for two uses, the strip itself and the margin that makes room for it.
  const hasReactions = !isDeleted && !isInMenu && summed(message).total > 0;
  return (
    <View style={[styles.row, isOwn && styles.own, hasReactions && styles.aboveReactions]}>
      {!isOwn && (
        <View style={styles.avatar}>
          {(isInMenu || !areOneRun(message, newer)) && (
            <PlayerAvatar userId={message.userId} size={AVATAR} disabled={isInMenu} />
          )}
        </View>
      )}
      {isOwn && !isInMenu && <MessageStatus channel={channel} message={message} />}
      {isOwn && !isInMenu && <MessageActions message={message} />}
      <MessageMenuArea channel={channel} message={message} disabled={isInMenu} style={styles.said}>
        {isDeleted ? (
          <DeletedBubble message={message} />
        ) : (
          <View style={isOwn ? styles.atEnd : styles.atStart}>
            {message.replyToId !== null && (
              <ReplyTo
                channel={channel}
                replyToId={message.replyToId}
                isOverBubble={Boolean(message.content)}
                disabled={isInMenu}
              />
            )}
            <Bubble message={message} newer={newer} isOwn={isOwn} isInMenu={isInMenu} />
            <MessageAttachments channel={channel} message={message} isOwn={isOwn} />
            {hasReactions && <Reactions channel={channel} message={message} isOwn={isOwn} />}
          </View>
        )}
      </MessageMenuArea>
      {!isOwn && !isInMenu && <MessageActions message={message} />}
    </View>
  );
});

/**
 * The row aligns its parts at the bottom, which puts the avatar beside the last line of a tall
 * message. The message area is capped at 250 units and may shrink, so that the status and actions
 * beside it keep their room.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: scale(8) },
  own: { justifyContent: 'flex-end' },
  aboveReactions: { marginBottom: verticalScale(10) },
  avatar: { width: scale(AVATAR) },
  said: { maxWidth: scale(250), flexShrink: 1 },
  atStart: { gap: verticalScale(4), alignItems: 'flex-start' },
  atEnd: { gap: verticalScale(4), alignItems: 'flex-end' },
});
