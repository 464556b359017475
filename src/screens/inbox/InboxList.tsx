import type { ListRenderItem } from '@shopify/flash-list';
import { observer } from 'mobx-react-lite';
import { useCallback } from 'react';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { ErrorState, FailedLine, FlashList, scale } from '~/components/ui';
import type { Channel } from '~/stores/channels';
import { ChannelItemLoading } from './channels/ChannelItem';
import type { ChannelList } from './channels/ChannelList';
import { OwnChannelItem } from './channels/OwnChannelItem';
import { SwipeRoot } from './channels/SwipeRoot';
import { ChatsEmptyData } from './ChatsEmptyData';

const RENDER_DISTANCE = 240;
const idOf = ({ id }: Channel) => id;

const loading = (
  <>
    <ChannelItemLoading />
    <ChannelItemLoading />
    <ChannelItemLoading />
  </>
);

/** The chats, most recently active first. */
export const InboxList = observer(({ model }: { model: ChannelList }) => {
  const { channels, filterActive, list } = model;
  const renderItem: ListRenderItem<Channel> = useCallback(
    ({ item }) => <OwnChannelItem channel={item} onDidArchive={model.remove} />,
    [model],
  );
  if (!channels.length) {
    if (list.state === 'loading') return loading;
    if (list.state === 'failed') return <ErrorState onRetry={list.retry} />;
    return <ChatsEmptyData filterActive={filterActive} />;
  }
  const hasFailed = list.state === 'failed' || list.more === 'failed';
  return (
    <SwipeRoot style={styles.list}>
      <FlashList
        data={channels}
        renderItem={renderItem}
        keyExtractor={idOf}
        drawDistance={RENDER_DISTANCE}
        onEndReached={list.loadMore}
        onRefresh={list.refresh}
        refreshing={list.isRefreshing}
        ListFooterComponent={
          hasFailed ? (
            <FailedLine text={i18n.s('kit:more_failed')} onRetry={list.retry} />
          ) : list.more === 'loading' ? (
            <ChannelItemLoading />
          ) : null
        }
        contentContainerStyle={styles.content}
      />
    </SwipeRoot>
  );
});

const styles = StyleSheet.create({
  list: { flex: 1 },
  /** Keeps the last row clear of the floating button. */
  content: { paddingBottom: scale(88) },
});
