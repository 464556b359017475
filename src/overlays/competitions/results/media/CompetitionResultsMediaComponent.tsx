/*
 * Shows a competition's highlight photos in a grid and opens them in a light box. The list is
 * derived from the competition's media on each render, and as an observer the component follows
 * changes to it, such as an upload starting or ending. Organisers also get a button that sends
 * picked files to the media service. That button sits in the empty state when there are no photos
 * and below the grid otherwise.
 */
import { CompetitionMediaType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Button, Colors, Images, Media, scale, Touchable } from '~/components/ui';
import { TileGrid } from '~/components/ui/lists/TileGrid';
import stores from '~/stores';
import type { Competition, CompetitionMedia } from '~/stores/competitions';
import { ResultsEmptyState } from '../ResultsEmptyState';

/**
 * One visit to the picker yields at most five images, each scaled to fit within 1024 by 1024.
 */
const PICK = { quality: 0.8, maxWidth: 1024, maxHeight: 1024, multiple: true, selectionLimit: 5 };

/** Uploads first, then the newest. */
const highlightsOf = ({ media }: Competition): CompetitionMedia[] =>
  media
    .filter(({ type }) => type === CompetitionMediaType.Media)
    .toSorted(
      (a, b) => Number(b.isUploading) - Number(a.isUploading) || b.media.createdAt - a.media.createdAt,
    );

/** The competition's photos, to which organisers can add. */
export const CompetitionResultsMediaComponent = observer(({ competition }: { competition: Competition }) => {
  const { app, competitions, navigation } = stores.services;
  // The uploading flags are compared as numbers first, and the date counts only when they are
  // equal. An uploading photo dated 10 thus comes before a finished one dated 20, as 1 - 0 already
  // settles the order.
  const highlights = highlightsOf(competition);
  const add = () =>
    app.ui.showMediaPicker(PICK, (files) => {
      // The uploads are started together and not awaited. Their progress is seen through
      // `isUploading` on the media items, not through a result here.
      for (const file of files) void competitions.media.uploadHighlight(competition.id, file);
    });
  // Photos still uploading are left out of the light box. Their tiles are disabled as well, so the
  // id passed as `initial_id` is always among the items.
  const show = (id: string) => {
    const items = highlights.filter(({ isUploading }) => !isUploading).map(({ media }) => media);
    return navigation.post('/overlays/media-light-box', { items, initial_id: id });
  };

  // Visitors who are not organisers see the same empty state without the button.
  if (!highlights.length)
    return (
      <ResultsEmptyState
        picture={Images.camera()}
        text={i18n.s('CompetitionResultsPane:no_highlights_have_been_added')}
      >
        {competition.isUserAdmin && (
          <Button size="sm" label={i18n.s('CompetitionResultsPane:add_a_highlight')} onPress={add} />
        )}
      </ResultsEmptyState>
    );
  // Tiles are announced by their position in the sorted list, counted from 1, so a photo's number
  // shifts when a newer one arrives.
  return (
    <TileGrid
      sections={[{ key: 'highlights', items: highlights }]}
      columns={5}
      keyOf={({ media }) => media.id}
      renderTile={(item) => (
        <Touchable
          key={item.media.id}
          aria-label={i18n.s('CompetitionResultsPane:highlight', { number: highlights.indexOf(item) + 1 })}
          disabled={item.isUploading}
          onPress={() => show(item.media.id)}
          style={styles.tile}
        >
          <Media id={item.media.id} media={item.media} style={StyleSheet.absoluteFill} />
        </Touchable>
      )}
      header={<View style={styles.top} />}
      footer={
        <View style={styles.add}>
          {competition.isUserAdmin && (
            <Button
              type="blue-stroke"
              size="sm"
              fullWidth
              label={i18n.s('MeetDetailOverlay:add_photo_btn')}
              onPress={add}
            />
          )}
        </View>
      }
    />
  );
});

const styles = StyleSheet.create({
  top: { height: scale(14) },
  tile: { aspectRatio: 1, overflow: 'hidden', borderRadius: scale(8), backgroundColor: Colors.LIGHTGRAY },
  add: { paddingHorizontal: scale(16), paddingTop: scale(4) },
});
