/*
 * Lets the user pick one chat and sends a card there that refers to the shared club, meet,
 * competition or player. The list reports taps, while the overlay holds the selection and the
 * sending state. The header follows both: no button without a selection, then the share button,
 * and a loading mark while sending. After sending, the chat is opened and the overlay closes.
 */
import { ChannelAttachmentType } from 'contract';
import { observable, observableRef } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { timeout } from '~/common/utilities';
import { sendMessage } from '~/components/chat/sendMessage';
import { LoadingMark, OverlayHeader } from '~/components/ui';
import { type Channel, ChannelAttachment } from '~/stores/channels';
import { PlainBaseOverlay } from '~/components/base/PlainBaseOverlay';
import { ShareToChatChannelList } from './ShareToChatChannelList';

const { Competition, Group, Meet, Player } = ChannelAttachmentType;
/**
 * Two kinds lead to the same meet card. A kind that is not listed gives undefined, and sharing
 * then does nothing.
 */
const CARDS: Record<string, ChannelAttachmentType | undefined> = {
  group: Group,
  meet: Meet,
  'meet-listing': Meet,
  competition: Competition,
  'player-profile': Player,
};

/** Long enough to see that it was sent. */
const PAUSE = 1000;

interface RouteData {
  context: string;
  contextId: string;
}

/** Sends the card of a club, meet, competition or player to one chat. */
export default class ShareToChatOverlay extends PlainBaseOverlay<RouteData> {
  /**
   * Holds one id at most. Tapping a gives [a], then b gives [b], and b again gives []. The array
   * is replaced each time, as just its reference is tracked.
   */
  @observableRef accessor selections: readonly string[] = [];
  @observable accessor sharing = false;

  /** One chat at a time; a second tap deselects it. */
  private readonly onSelectChannel = ({ id }: Channel) =>
    (this.selections = this.selections.includes(id) ? [] : [id]);

  private readonly onShare = async () => {
    const { channels } = this.stores.services;
    const { context: kind, contextId } = this.route.data;
    const [id] = this.selections;
    const type_id = CARDS[kind];
    if (this.sharing || !id || !type_id) return;
    // Set before the first await, so a second press cannot send the card twice.
    this.sharing = true;
    const { states } = this.stores;
    const card = new ChannelAttachment(states, { type_id, reference: String(contextId) });
    // A message that fails stays in the chat, with a retry button.
    await sendMessage(states.channels.getChannelById(id), { attachments: [card], animation: 'fadeInUp' });
    await timeout(PAUSE);
    // The chat is opened before this overlay closes, and the pause above leaves the loading mark
    // visible until then.
    await channels.navigate(id, this);
    await this.close();
  };

  override template() {
    const canShare = this.selections.length > 0;
    return (
      <View style={styles.page}>
        <OverlayHeader
          title={i18n.s('ShareToChatOverlay:title')}
          showBackButton
          onBack={this.close}
          buttons={[
            this.sharing
              ? { component: <LoadingMark size={24} /> }
              : canShare && { text: i18n.s('common:share'), action: this.onShare },
          ]}
        />
        <ShareToChatChannelList
          isSelected={(id) => this.selections.includes(id)}
          onSelect={this.onSelectChannel}
        />
      </View>
    );
  }
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: Colors.WHITE } });
