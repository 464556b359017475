import { observer } from 'mobx-react-lite';
import { type ComponentRef, useCallback, useEffect, useRef } from 'react';
import {
  FlatList,
  type ListRenderItem,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Platform,
  RefreshControl,
  ScrollView,
  type ScrollViewProps,
  StyleSheet,
  View,
} from 'react-native';
import i18n from '~/common/i18n';
import { ErrorState, FailedLine, RowBoundary, verticalScale } from '~/components/ui';
import stores from '~/stores';
import type { ChannelMessage as Message } from '~/stores/channels';
import { ChatMessage } from '../message/ChatMessage';
import { datedAbove } from '../message/neighbours';
import { ChatLoading } from './ChatLoading';
import type { Conversation } from './Conversation';
import { reversedKeys } from './reversedKeys';
import { useScrollAnchor } from './useScrollAnchor';

interface Jump {
  id: string;
  /** False for a message that the user has just sent, which needs no highlight. */
  indicate?: boolean;
}

/** Within this distance of the newest message, the list scrolls to follow new ones. */
const AT_THE_END = verticalScale(60);
const ARRIVAL = 500;
/** Android 13 handles inverted lists poorly, so it gets no refresh control. */
const CAN_PULL = !(Platform.OS === 'android' && Platform.Version === 33);
const INITIAL_ROWS = 14;
/** Phones hold the first row in view where it is, so whoever reads further up keeps their place. */
const ANCHORED = { minIndexForVisible: 0 };
const idOf = ({ messageId }: Message) => messageId;

/** Near the end, the first row in view is an empty one that never moves, so new messages come into view. */
const MessageScroll = ({ children, ...props }: ScrollViewProps) => (
  <ScrollView {...props} maintainVisibleContentPosition={ANCHORED}>
    <View style={styles.end} />
    {children}
  </ScrollView>
);
const renderScroll = (props: ScrollViewProps) => <MessageScroll {...props} />;

/**
 * The messages of a chat, newest at the bottom. The list is inverted, so that neither older pages nor rows
 * of unknown height above the view ever move what is being read; recycling lists can't do that in browsers.
 */
export const ChatMessages = observer(({ conversation }: { conversation: Conversation }) => {
  const { messages, newest } = conversation;
  const list = useRef<ComponentRef<typeof FlatList<Message>>>(null);
  const offset = useRef(0);
  const newestId = messages[0]?.messageId;

  useScrollAnchor(list, messages.length > 0);

  const toTheEnd = () => list.current?.scrollToOffset({ offset: 0, animated: true });

  useEffect(() => {
    if (offset.current > 0 && offset.current < AT_THE_END) toTheEnd();
  }, [newestId]);

  useEffect(() => {
    const { id } = conversation.channel;
    const jump = async ({ id: messageId, indicate = true }: Jump) => {
      if (!indicate) return toTheEnd();
      const index = await conversation.find(messageId);
      if (index < 0) return;
      list.current?.scrollToIndex({ index, animated: true, viewPosition: 0.5 });
      setTimeout(() => stores.services.channels.messaging.indicate(id, messageId), ARRIVAL);
    };
    return stores.states.app.bus.on(`channels.${id}.scrollToMsgId`, jump);
  }, [conversation]);

  const onScroll = useCallback(({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    offset.current = nativeEvent.contentOffset.y;
  }, []);
  const onView = useCallback(
    ({ viewableItems }: { viewableItems: readonly { index?: number | null }[] }) =>
      conversation.look(Math.max(0, ...viewableItems.map(({ index }) => index ?? 0))),
    [conversation],
  );
  /** Rows that were never rendered have no height yet, so scroll to an estimate first. */
  const onUnknownPlace = useCallback((place: { index: number; averageItemLength: number }) => {
    list.current?.scrollToOffset({ offset: place.index * place.averageItemLength, animated: false });
    setTimeout(() => list.current?.scrollToIndex({ index: place.index, viewPosition: 0.5 }), ARRIVAL / 4);
  }, []);

  const renderItem: ListRenderItem<Message> = ({ item, index }) => (
    <RowBoundary>
      <ChatMessage
        conversation={conversation}
        message={item}
        older={messages[index + 1]}
        dated={datedAbove(messages, index)}
        newer={messages[index - 1]}
      />
    </RowBoundary>
  );

  if (!messages.length) {
    if (conversation.isNew || newest === 'loaded') return <View style={styles.list} />;
    return newest === 'failed' ? <ErrorState onRetry={conversation.load} /> : <ChatLoading />;
  }
  return (
    <FlatList
      ref={list}
      inverted
      data={messages}
      renderItem={renderItem}
      keyExtractor={idOf}
      initialNumToRender={INITIAL_ROWS}
      maxToRenderPerBatch={20}
      updateCellsBatchingPeriod={16}
      windowSize={7}
      renderScrollComponent={renderScroll}
      // Tells the list whether new rows will move it, and so which ones to render.
      maintainVisibleContentPosition={offset.current < AT_THE_END ? undefined : ANCHORED}
      onScroll={onScroll}
      refreshControl={
        CAN_PULL ? (
          <RefreshControl refreshing={conversation.isRefreshing} onRefresh={conversation.refresh} />
        ) : undefined
      }
      onViewableItemsChanged={onView}
      onScrollToIndexFailed={onUnknownPlace}
      ListFooterComponent={
        conversation.hasFailed ? (
          <FailedLine text={i18n.s('kit:more_failed')} onRetry={conversation.retry} />
        ) : undefined
      }
      keyboardDismissMode="on-drag"
      keyboardShouldPersistTaps="handled"
      // The list is inverted, so this padding is below the newest message.
      contentContainerStyle={styles.content}
      style={styles.list}
      {...reversedKeys}
    />
  );
});

const styles = StyleSheet.create({
  list: { flex: 1 },
  content: { paddingTop: verticalScale(8) },
  end: { position: 'absolute', top: 0, left: 0, right: 0, height: AT_THE_END },
});
