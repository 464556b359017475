/*
 * Shows a panel at the bottom of the screen with a row for each other person who reacted to a
 * message. On someone else's message, the reaction buttons stand above the list. The message is
 * read from the store by the route's ids, so the rows follow its current reactions. Picking a
 * reaction sends it and closes the page, while tapping a row opens that player's page on top.
 */
import type { ChannelReactionTypes } from 'contract';
import { ScrollView, StyleSheet, View } from 'react-native';
import { compareNames } from '~/common/utilities';
import { safeBottomSpace } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { BaseOverlay } from '~/components/base';
import { Transition } from '~/components/base/Transition';
import { ReactionIcon } from '~/components/chat/message/ReactionIcon';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { Colors, scale, Text, Touchable, verticalScale } from '~/components/ui';
import { CloseArea } from '~/components/ui/dialogs/CloseArea';
import { ReactionButtons } from './ReactionButtons';

/**
 * Moves the panel alone, while the page around it fades in over the same 250 ms.
 */
const rising = new TransitionConfig(TransitionTypes.FADE_IN_UP_BIG, 250);

interface RouteData {
  channelId: string;
  messageId: string;
}

/** Lists who reacted to a message, and how. */
export default class ChatMessageReactionsOverlay extends BaseOverlay<RouteData> {
  override transitionIn = new TransitionConfig(TransitionTypes.FADE_IN, 250);
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT, 250);

  /**
   * Undefined when the chat or the message is not in the store; the panel then shows neither
   * buttons nor rows.
   */
  get message() {
    const { channelId, messageId } = this.route.data;
    return this.stores.states.channels.find(channelId)?.messagesMap.get(messageId);
  }

  /** Sorted by name. The user's own reaction is marked in the buttons instead. */
  get reactions() {
    // Reactions are stored as lists of user ids by kind. Ids 3 and 7 under one kind and 5 under
    // another, with 7 being the user, give two rows, for 3 and 5. The players must already be in
    // the store, as their names are read for sorting. The sort works in place, but on a new array,
    // so the store is untouched.
    const { players, user } = this.stores.states;
    return Object.entries(this.message?.reactions ?? {})
      .flatMap(([kind, ids]) => ids.map((id) => ({ kind: kind as ChannelReactionTypes, id })))
      .filter(({ id }) => id !== user.userId)
      .map(({ kind, id }) => ({ kind, player: players.getByUserId(id)! }))
      .sort((a, b) => compareNames(a.player.name, b.player.name));
  }

  /**
   * Null removes the reaction. The request is not awaited, so the page closes at once.
   */
  readonly onToggleReact = (kind: ChannelReactionTypes | null) => {
    const { channelId, messageId } = this.route.data;
    void this.stores.services.channels.messaging.reactMessage(channelId, messageId, kind);
    void this.close();
  };

  /**
   * Nobody reacts to their own message, so its author sees the list without buttons. Rows are
   * keyed by player, which relies on a person having one reaction per message.
   */
  override template() {
    const { message } = this;
    const isOwn = message?.userId === this.stores.states.user.userId;
    return (
      <View style={styles.page}>
        <CloseArea style={styles.tint} onPress={this.close} />
        <Transition enter={rising} style={styles.panel}>
          {message && !isOwn && (
            <View style={styles.buttons}>
              <ReactionButtons message={message} onReact={this.onToggleReact} />
            </View>
          )}
          <ScrollView>
            {this.reactions.map(({ kind, player }, place) => (
              <Touchable
                key={player.userId}
                onPress={() => this.stores.services.navigation.post(`/overlays/players/${player.userId}`)}
                style={[styles.person, place > 0 && styles.line]}
              >
                <PlayerAvatar player={player} size={38} disabled />
                <Text size={15} numberOfLines={1} style={styles.name}>
                  {player.name}
                </Text>
                <ReactionIcon reaction={kind} size={24} />
              </Touchable>
            ))}
          </ScrollView>
        </Transition>
      </View>
    );
  }
}

/**
 * The panel grows with its rows up to maxHeight, after which the list scrolls. Its bottom padding
 * includes the safe area, since the panel touches the screen's edge.
 */
const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'flex-end' },
  tint: { backgroundColor: 'rgba(70, 55, 0, 0.8)' },
  panel: {
    maxHeight: verticalScale(300),
    paddingTop: verticalScale(14),
    paddingHorizontal: scale(16),
    paddingBottom: safeBottomSpace + verticalScale(8),
    borderTopLeftRadius: scale(24),
    borderTopRightRadius: scale(24),
    backgroundColor: Colors.WHITE,
  },
  buttons: {
    alignItems: 'center',
    paddingBottom: verticalScale(8),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  person: { flexDirection: 'row', alignItems: 'center', gap: scale(12), minHeight: verticalScale(54) },
  line: { borderTopWidth: 1, borderTopColor: Colors.WHITEGRAY },
  name: { flex: 1 },
});
