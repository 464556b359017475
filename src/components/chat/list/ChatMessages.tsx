import { FlashList, type FlashListRef, type ListRenderItem } from '@shopify/flash-list';
import { ChannelMessageType } from 'contract';
import { observer } from 'mobx-react-lite';
import { useCallback, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { ErrorState, FailedLine, verticalScale } from '~/components/ui';
import stores from '~/stores';
import type { ChannelMessage as Message } from '~/stores/channels';
import { ChatMessage } from '../message/ChatMessage';
import { ChatLoading } from './ChatLoading';
import type { Conversation } from './Conversation';
import { followReversed } from './reversedScroll';

interface Jump {
  id: string;
  /** Own words that were just sent need no shaking. */
  indicate?: boolean;
}

const DRAWN_AHEAD = 400;
/** Somebody who stands so close to the newest message wants to see the next one. */
const AT_THE_END = 60;
const ARRIVAL = 500;

const kindOf = ({ typeId, attachments, userId }: Message) =>
  typeId === ChannelMessageType.User
    ? `${attachments.length ? 'shown' : 'said'}${userId === stores.states.user.userId}`
    : 'notice';

/** The messages of a chat, the newest at the foot. Thousands of them cost no more than the ones in view. */
export const ChatMessages = observer(({ conversation }: { conversation: Conversation }) => {
  const { messages, newest, older } = conversation;
  const list = useRef<FlashListRef<Message>>(null);
  const hasMessages = messages.length > 0;

  useEffect(() => {
    const node = list.current?.getScrollableNode();
    return node ? followReversed(node) : undefined;
  }, [hasMessages]);

  useEffect(() => {
    const { id } = conversation.channel;
    const jump = async ({ id: messageId, indicate = true }: Jump) => {
      if (!indicate) return list.current?.scrollToOffset({ offset: 0, animated: true });
      const index = await conversation.find(messageId);
      if (index < 0) return;
      await list.current?.scrollToIndex({ index, animated: true, viewPosition: 0.5 });
      setTimeout(() => stores.services.channels.messaging.indicate(id, messageId), ARRIVAL);
    };
    return stores.states.app.bus.on(`channels.${id}.scrollToMsgId`, jump);
  }, [conversation]);

  const follow = useCallback(() => {
    const shown = list.current;
    if (!shown) return;
    conversation.stand(shown.getAbsoluteLastScrollOffset() < AT_THE_END);
    conversation.look(shown.computeVisibleIndices().endIndex);
  }, [conversation]);

  const renderItem: ListRenderItem<Message> = ({ item, index }) => (
    <ChatMessage
      conversation={conversation}
      message={item}
      older={messages[index + 1]}
      newer={messages[index - 1]}
    />
  );

  if (!hasMessages) {
    if (conversation.isNew || newest === 'loaded') return <View style={styles.list} />;
    return newest === 'failed' ? <ErrorState onRetry={conversation.load} /> : <ChatLoading />;
  }
  return (
    <FlashList
      ref={list}
      inverted
      data={messages}
      renderItem={renderItem}
      keyExtractor={({ messageId }) => messageId}
      getItemType={kindOf}
      drawDistance={DRAWN_AHEAD}
      maintainVisibleContentPosition={{ disabled: conversation.isAtEnd }}
      onScroll={follow}
      onLoad={follow}
      ListFooterComponent={
        older === 'failed' ? (
          <FailedLine text={i18n.s('kit:more_failed')} onRetry={conversation.retryOlder} />
        ) : null
      }
      keyboardDismissMode="on-drag"
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.content}
      style={styles.list}
    />
  );
});

const styles = StyleSheet.create({
  list: { flex: 1 },
  /** Turned over with the list. */
  content: { paddingTop: verticalScale(8), paddingBottom: verticalScale(8) },
});
