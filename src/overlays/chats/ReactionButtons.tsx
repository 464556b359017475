/*
 * Draws a row of round buttons, one for each value of ChannelReactionTypes, as a radio group.
 * Which one is marked comes from the message's reactions in the store, so the component keeps no
 * state and reports a tap through onReact.
 */
import { ChannelReactionTypes } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { ReactionIcon, reactionLabel } from '~/components/chat/message/ReactionIcon';
import { Colors, scale, Tappable } from '~/components/ui';
import stores from '~/stores';
import type { ChannelMessage } from '~/stores/channels';

interface Props {
  message: ChannelMessage;
  /** Gets null when the user removes their reaction. */
  onReact: (reaction: ChannelReactionTypes | null) => void;
}

const SIZE = 27;

/** The six reactions, with the user's own one marked. */
export const ReactionButtons = observer(({ message: { reactions }, onReact }: Props) => {
  const userId = stores.states.user.userId!;
  return (
    <View role="radiogroup" style={styles.row}>
      {Object.values(ChannelReactionTypes).map((reaction) => {
        // A kind nobody has used may have no list, which counts as not chosen. Tapping the marked
        // button gives null, and tapping another gives that kind, with no null in between.
        const isOwn = reactions[reaction]?.includes(userId) ?? false;
        return (
          <Tappable
            key={reaction}
            role="radio"
            aria-checked={isOwn}
            aria-label={i18n.s(reactionLabel(reaction))}
            onPress={() => onReact(isOwn ? null : reaction)}
            style={[styles.button, isOwn && styles.own]}
          >
            <ReactionIcon reaction={reaction} size={SIZE} />
          </Tappable>
        );
      })}
    </View>
  );
});

/**
 * The ring around the chosen button is a shadow, which takes no room in the layout, so marking one
 * does not shift its neighbours.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: scale(6),
    padding: scale(6),
    borderRadius: scale(30),
    backgroundColor: Colors.WHITE,
  },
  button: {
    width: scale(38),
    height: scale(38),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(19),
  },
  own: { backgroundColor: Colors.PALEBLUE, boxShadow: `0 0 0 ${scale(2)}px ${Colors.BLUE}` },
});
