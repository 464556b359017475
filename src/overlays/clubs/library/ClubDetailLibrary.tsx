/*
 * Lists a club's photos under month titles that stick while scrolling, with the cover as list
 * header. One flat list of rows is built from group.media: a string is a month's title, an array
 * is a row of photos. The loader fetches the media and preloads the first photos, while rendering
 * reads the observed group, so uploads and removals show without another load. Members can also
 * add photos, from the empty state or from a floating button.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { chunk } from '~/common/utilities';
import { LoaderPane } from '~/components/loading';
import {
  BaseStyles,
  Bone,
  Colors,
  EmptyState,
  FlashList,
  FloatingButton,
  Images,
  scale,
  Skeleton,
  Text,
} from '~/components/ui';
import stores from '~/stores';
import type { Group, GroupMedia } from '~/stores/groups';
import { byMonth } from '../byMonth';
import type { ClubPaneProps } from '../ClubPage';
import { ClubCoverHero, viewClubPhotos } from '../shared/ClubCoverHero';
import { useRefresh } from '../useRefresh';
import { LibraryTile, PHOTOS_PER_ROW } from './LibraryTile';

/** A month's title, or a row of photos. */
type Row = string | GroupMedia[];

const PRELOADED = 12;

/**
 * Drops covers and entries without media, which is why the code below may use media! on the items
 * it gets from here.
 */
const monthsOf = (group: Group) =>
  byMonth(
    group.media.filter(({ media, isCover }) => media && !isCover),
    ({ media }) => media!.createdAt,
  );
/**
 * Leaves out photos that are still unsent, so neither the preload nor the light box is given one.
 * The order stays that of the list on screen.
 */
const storedPhotos = (group: Group) =>
  monthsOf(group).flatMap(({ items }) =>
    items.filter(({ isUnsent }) => !isUnsent).map(({ media }) => media!),
  );

/**
 * The photos to preload are read from group.media and not from the response, so this has to happen
 * after the await. The preload is not awaited and does not hold up the loader.
 */
async function loadPhotos(group: Group) {
  const response = await stores.services.groups.groupMedia.loadGroupMedia(group.id);
  // The light box opens on the large size.
  stores.services.media.preload(
    storedPhotos(group)
      .slice(0, PRELOADED)
      .map(({ id }) => id),
    'lg',
  );
  return response;
}

const skeleton = (
  <Skeleton style={[BaseStyles.p16, BaseStyles.flexRow, BaseStyles.flexWrap, { gap: scale(4) }]}>
    {Array.from({ length: 8 }, (_, place) => (
      <Bone key={place} width={76} height={76} radius={4} />
    ))}
  </Skeleton>
);

/** The club's cover and its photos by month. */
export const ClubDetailLibrary = observer(({ page, group }: ClubPaneProps) => {
  // The state initializer runs once, so the loader survives re-renders. Created in the body, it
  // would be a new one on each render and lose its progress. Its cached function lets media
  // already in the store count as content.
  const [loader] = useState(() => new Loader({ load: () => loadPhotos(group), cached: () => group.media }));
  useRefresh({ page, group }, loader.load);
  // With four photos per row, a month of six gives three rows: the title, four photos, then two.
  // The next month's title then lands at index 3, and the sticky indices are found the same way,
  // by looking for strings.
  const rows = monthsOf(group).flatMap(({ title, items }): Row[] => [title, ...chunk(items, PHOTOS_PER_ROW)]);
  const upload = () => void stores.services.groups.groupMedia.uploadMedia(group.id);
  // The light box receives all stored photos and the pressed id, so the user can swipe on across
  // months.
  const open = (id: string) => viewClubPhotos(group, storedPhotos(group), id);
  const addLabel = i18n.s('groups:add_group_media');
  // Outsiders get a plain message, as only members may upload.
  const empty = group.isUserInGroup
    ? { title: i18n.s('groups:share_moments'), action: { label: addLabel, onPress: upload } }
    : { title: i18n.s('groups:no_photos') };
  // The loading, error and empty states live inside ListEmptyComponent, so the cover stays visible
  // above them. A photo row takes its key from its first photo; chunks are never empty, so row[0]
  // exists. The floating button waits for the first row, because the empty state already offers
  // the same upload.
  return (
    <>
      <FlashList
        data={rows}
        keyExtractor={(row) => (typeof row === 'string' ? row : row[0]!.media!.id)}
        getItemType={(row) => typeof row}
        stickyHeaderIndices={rows.flatMap((row, index) => (typeof row === 'string' ? [index] : []))}
        renderItem={({ item: row }) =>
          typeof row === 'string' ? (
            <Text size={14} weight={800} role="heading" style={styles.month}>
              {row}
            </Text>
          ) : (
            <View style={BaseStyles.flexRow}>
              {row.map((item) => (
                <LibraryTile key={item.media!.id} group={group} item={item} onOpen={open} />
              ))}
            </View>
          )
        }
        onRefresh={loader.refresh}
        refreshing={loader.isRefreshing}
        ListHeaderComponent={<ClubCoverHero group={group} />}
        ListEmptyComponent={
          <LoaderPane loader={loader} skeleton={skeleton}>
            {() => <EmptyState picture={Images.camera()} {...empty} />}
          </LoaderPane>
        }
        contentContainerStyle={BaseStyles.pb96}
      />
      {rows.length > 0 && group.isUserInGroup && (
        <FloatingButton icon="ico-plus" label={addLabel} onPress={upload} />
      )}
    </>
  );
});

const styles = StyleSheet.create({
  month: { paddingHorizontal: scale(16), paddingVertical: scale(10), backgroundColor: Colors.WHITE },
});
