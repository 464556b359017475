/*
 * Builds one Conversation per mounted view and hands it to both the message list and the arrivals.
 * Visibility flows from the props into that object at init and again after each update, and
 * `destroy` stops it. Touches on the page go to the input through a ref. A deleted channel
 * replaces the whole page, and a subscriber gets a banner where the input would be.
 */
import { ChannelUserRole } from 'contract';
import { createRef } from 'react';
import { type GestureResponderEvent, Platform, StyleSheet, View } from 'react-native';
import { BaseComponent } from '~/components/base';
import { Colors } from '~/components/ui';
import { ChannelModelState } from '~/stores/channels';
import { ChatNotificationsBanner } from './banners/ChatNotificationsBanner';
import { ChatSubscribeBanner } from './banners/ChatSubscribeBanner';
import { ChatContext } from './ChatContext';
import { ChatInput } from './input/ChatInput';
import { Arrivals } from './list/Arrivals';
import { ChatMessages } from './list/ChatMessages';
import { Conversation } from './list/Conversation';
import { BubbleColor } from './message/BubbleColor';
import { NotAvailable } from './NotAvailable';

interface Props {
  /** The id of a cached chat. Read once: to show another chat, change the view's `key`. */
  channelId: string;
  /**
   * Only `GroupDetail` changes the look; another value, or none, gives the default colours.
   */
  context?: ChatContext;
  /**
   * False while the view is mounted but hidden: its tab is inactive, or another page covers it. Nothing is marked
   * as read then.
   */
  isShown?: boolean;
}

/** A whole conversation: its messages, and the field to write the next one. */
export class Chat extends BaseComponent<Props> {
  private readonly conversation = new Conversation(
    this.stores.states.channels.getChannelById(this.props.channelId),
  );

  /**
   * Null while the banner stands in for the input, so the drag handlers below use `?.` and then do
   * nothing.
   */
  private readonly input = createRef<ChatInput>();

  /**
   * `pageY` is measured from the root of the page, so it does not depend on which child was
   * touched.
   */
  private readonly onDrag = ({ nativeEvent }: GestureResponderEvent) =>
    this.input.current?.onDrag(nativeEvent.pageY);

  private readonly onDragEnd = () => this.input.current?.onDragEnd();

  /**
   * Visibility is set before the start, so the conversation does not start without knowing whether
   * it is shown.
   */
  override async init(): Promise<void> {
    this.conversation.show(this.props.isShown);
    this.conversation.start();
  }

  /**
   * Runs after each update, even when `isShown` has not changed, so `show` gets repeated values.
   */
  componentDidUpdate(): void {
    this.conversation.show(this.props.isShown);
  }

  override async destroy(): Promise<void> {
    this.conversation.stop();
  }

  override template({ context }: Props) {
    const { channel } = this.conversation;
    if (channel.state === ChannelModelState.DELETED) return <NotAvailable />;
    const mayOnlyRead = channel.user?.role === ChannelUserRole.Subscriber;
    // In a club the two colours swap: a white page with light blue bubbles, instead of white
    // bubbles on light blue.
    const isInClub = context === ChatContext.GroupDetail;
    return (
      <View
        style={[styles.page, isInClub && styles.inClub]}
        onTouchMove={Platform.OS === 'ios' ? this.onDrag : undefined}
        onTouchEnd={this.onDragEnd}
        onTouchCancel={this.onDragEnd}
      >
        <ChatNotificationsBanner channel={channel} />
        <BubbleColor value={isInClub ? Colors.LIGHTBLUE : Colors.WHITE}>
          <ChatMessages conversation={this.conversation} />
        </BubbleColor>
        <Arrivals conversation={this.conversation} />
        {mayOnlyRead ? (
          <ChatSubscribeBanner channel={channel} />
        ) : (
          <ChatInput ref={this.input} channel={channel} />
        )}
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
  inClub: { backgroundColor: Colors.WHITE },
});
