/*
 * Lists the user's chats as radio choices, loaded in pages. The selection belongs to the parent:
 * the list asks it which chat is selected and reports taps back, keeping nothing but the paged
 * list itself. Chats in which the user is merely a subscriber are loaded like the others but drawn
 * as nothing.
 */
import { ChannelUserRole } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { PagedList } from '~/common/paging';
import { scale, verticalScale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { ChannelItemAvatar } from '~/components/chat/channels/ChannelItemAvatar';
import { previewOf } from '~/components/chat/channels/preview';
import { EmptyState, Images, PagedListView, Text, Tick, Touchable } from '~/components/ui';
import type { Channel } from '~/stores/channels';

interface Props {
  /** Called by each row, so that the row observes the selection. */
  isSelected: (channelId: string) => boolean;
  /**
   * Called for a tap on the selected row as well, so the parent decides whether that deselects it.
   */
  onSelect: (channel: Channel) => void;
}

/** The chats in which the user may write, the latest first. */
export class ShareToChatChannelList extends BaseComponent<Props> {
  private readonly list = new PagedList<Channel>({
    load: ({ offset, limit }) =>
      this.stores.services.channels.loadChannels(null, false, false, offset, limit),
    // The channel's id identifies an entry across pages.
    keyOf: ({ id }) => id,
  });

  override async init(): Promise<void> {
    await this.list.load();
  }

  /**
   * Subscriber chats are skipped while drawing and not cut from the list, so offsets still count
   * all loaded chats. A channel without a user has no role to compare and is therefore shown.
   */
  private readonly renderChannel = (channel: Channel) =>
    channel.user?.role === ChannelUserRole.Subscriber ? null : (
      <ChannelRow
        channel={channel}
        isSelected={this.props.isSelected(channel.id)}
        onPress={() => this.props.onSelect(channel)}
      />
    );

  override template() {
    return (
      <View
        role="radiogroup"
        aria-label={i18n.s('ShareActionSheetOverlay:share_chat')}
        style={styles.choices}
      >
        <PagedListView
          list={this.list}
          renderItem={this.renderChannel}
          empty={
            <EmptyState
              picture={Images.selectCommunity()}
              title={i18n.s('ChatsEmptyDataComponent:no_chats.all')}
            />
          }
        />
      </View>
    );
  }
}

interface RowProps {
  channel: Channel;
  isSelected: boolean;
  onPress: () => void;
}

/**
 * Being an observer, a row can redraw for a change in its own channel without the whole list. The
 * selection arrives as a finished boolean and is shown in three ways: the checked state for screen
 * readers, the background and the tick.
 */
const ChannelRow = observer(({ channel, isSelected, onPress }: RowProps) => (
  <Touchable
    role="radio"
    aria-checked={isSelected}
    onPress={onPress}
    style={[styles.row, isSelected && styles.selected]}
  >
    <ChannelItemAvatar channel={channel} />
    <View style={styles.words}>
      <Text type="item" numberOfLines={1}>
        {channel.title}
      </Text>
      <Text type="note" numberOfLines={1}>
        {previewOf(channel)}
      </Text>
    </View>
    {isSelected && <Tick />}
  </Touchable>
));

const styles = StyleSheet.create({
  choices: { flex: 1 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    minHeight: verticalScale(66),
    paddingVertical: verticalScale(8),
    paddingHorizontal: scale(16),
  },
  selected: { backgroundColor: Colors.PALEBLUE },
  words: { flex: 1 },
});
