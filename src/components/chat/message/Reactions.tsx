/*
 * Reduces a message's reaction map to the kinds in use and a head count, then draws both as a
 * small pressable strip. UserMessage calls the same summing function to decide whether to make
 * room below the bubble, so the margin and the strip appear together. Pressing the strip posts an
 * overlay route built from the channel id and the message id.
 */
import type { ChannelReactionTypes } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { Channel, ChannelMessage } from '~/stores/channels';
import { ReactionIcon, reactionLabel } from './ReactionIcon';

const SIZE = 17;

/** The reaction types in use, and the number of people who reacted. */
export function summed({ reactions }: ChannelMessage) {
  // A kind whose list of people is empty gets no icon. With two people under one kind, one under
  // another and none under a third, the result is two kinds and a total of 3. Somebody listed
  // under two kinds counts twice.
  const given = Object.entries(reactions).filter(([, people]) => people.length > 0);
  return {
    kinds: given.map(([kind]) => kind as ChannelReactionTypes),
    total: given.reduce((sum, [, people]) => sum + people.length, 0),
  };
}

/** A message's reactions, over its lower edge. Pressing them lists who reacted. */
export const Reactions = observer(
  ({ channel, message, isOwn }: { channel: Channel; message: ChannelMessage; isOwn: boolean }) => {
    const { kinds, total } = summed(message);
    // The total is zero exactly when no kind is left, so an empty strip is never drawn.
    if (!total) return null;
    const label = `${kinds.map((kind) => i18n.s(reactionLabel(kind))).join(', ')}: ${total}`;
    const open = () =>
      stores.services.navigation.post(`/overlays/chat-message-reactions/${channel.id}/${message.messageId}`);
    return (
      <Touchable aria-label={label} onPress={open} style={[styles.strip, isOwn ? styles.own : styles.other]}>
        {kinds.map((kind) => (
          <ReactionIcon key={kind} reaction={kind} size={SIZE} />
        ))}
        <Text size={11} weight={700}>
          {total}
        </Text>
      </Touchable>
    );
  },
);

/**
 * The strip is taken out of the layout and hangs 13 units below its parent. It therefore takes up
 * no height, and the row has to add a margin to keep it off its neighbour.
 */
const styles = StyleSheet.create({
  strip: {
    position: 'absolute',
    bottom: scale(-13),
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(3),
    paddingVertical: scale(2),
    paddingLeft: scale(3),
    paddingRight: scale(7),
    borderRadius: scale(20),
    backgroundColor: Colors.WHITE,
    boxShadow: `0 ${scale(1)}px ${scale(5)}px rgba(10, 32, 120, 0.18)`,
  },
  own: { left: scale(-8) },
  other: { right: scale(-14) },
});
