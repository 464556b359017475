/*
 * Draws the state of a paged GIF list: an error, an empty notice, placeholders or a two-column
 * grid. The list owns loading and retrying, and the grid only forwards scrolling, retries and
 * taps.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import type { PagedList } from '~/common/paging';
import {
  Bone,
  Colors,
  EmptyState,
  ErrorState,
  FailedLine,
  FlashList,
  Image,
  Images,
  scale,
  Skeleton,
  Touchable,
} from '~/components/ui';
import { type FoundGif, gifSource } from '~/stores/channels';

/**
 * Shared by the placeholders and the real tiles.
 */
const TILE_HEIGHT = 116;

interface Props {
  gifs: PagedList<FoundGif>;
  onPick: (gif: FoundGif) => void;
}

export const GifGrid = observer(({ gifs, onPick }: Props) => {
  // Replaces the whole grid. A later page that fails shows up in gifs.more instead, so the loaded
  // tiles stay and a retry line appears below them.
  if (gifs.state === 'failed') return <ErrorState onRetry={gifs.retry} />;
  if (gifs.state === 'empty')
    return <EmptyState picture={Images.noResults()} title={i18n.s('Chat:gifs.none')} />;
  if (gifs.state === 'loading')
    return (
      <Skeleton>
        <View style={styles.bones}>
          {[1, 2, 3, 4].map((key) => (
            <Bone key={key} width={154} height={TILE_HEIGHT} radius={12} />
          ))}
        </View>
      </Skeleton>
    );
  // Tiles load the preview image, while a tap hands over the whole item.
  return (
    <FlashList
      data={gifs.items}
      numColumns={2}
      keyExtractor={gifs.keyOf}
      renderItem={({ item }) => (
        <Touchable
          aria-label={item.title || i18n.s('Chat:drawer.gifs')}
          onPress={() => onPick(item)}
          style={styles.tile}
        >
          <Image
            source={gifSource(item.previewUrl)}
            loadingDisabled
            containStyles={StyleSheet.absoluteFill}
          />
        </Touchable>
      )}
      onEndReached={gifs.loadMore}
      ListFooterComponent={
        gifs.more === 'failed' ? <FailedLine text={i18n.s('kit:more_failed')} onRetry={gifs.retry} /> : null
      }
      keyboardDismissMode="on-drag"
      contentContainerStyle={styles.grid}
    />
  );
});

/**
 * The placeholders line up with the tiles: grid padding 12 plus tile margin 4 equals their side
 * padding of 16, and two neighbouring margins of 4 equal their gap of 8, before scaling.
 */
const styles = StyleSheet.create({
  grid: { paddingHorizontal: scale(12), paddingBottom: scale(32) },
  bones: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: scale(8),
    paddingVertical: scale(4),
    paddingHorizontal: scale(16),
  },
  tile: {
    height: scale(TILE_HEIGHT),
    margin: scale(4),
    borderRadius: scale(12),
    overflow: 'hidden',
    backgroundColor: Colors.WHITEGRAY,
  },
});
