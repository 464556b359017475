import { ChannelAttachmentType, MediaStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { capitalize } from '~/common/utilities';
import { Colors, Media, scale, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { Channel, ChannelAttachment } from '~/stores/channels';

interface Props {
  channel: Channel;
  photos: readonly ChannelAttachment[];
  isOwn: boolean;
}

const TILE = 104;
const GAP = 4;
const ROW = 2 * TILE + GAP;

/** The photos of all cached messages, newest first. */
const photosOf = ({ messages }: Channel): string[] =>
  messages
    .filter(({ deletedAt }) => deletedAt === null)
    .flatMap(({ attachments }) => attachments)
    .filter(({ typeId }) => typeId === ChannelAttachmentType.Media)
    .map(({ reference }) => reference);

/** The photos of one message. Pressing one opens the light box with all photos of the chat. */
export const PhotoGrid = observer(({ channel, photos, isOwn }: Props) => {
  const size = photos.length === 1 ? styles.large : styles.tile;
  const views = useRef(new Map<string, Media | null>());
  const open = (initial_id: string) => {
    // After a failure the photo tries again, and then offers it.
    const view = views.current.get(initial_id);
    if (view?.loading || view?.imageLoadError) return;
    void stores.services.navigation.post('/overlays/media-light-box', {
      ids: photosOf(channel),
      initial_id,
    });
  };
  return (
    <View style={[styles.grid, isOwn && styles.own]}>
      {photos.map(({ reference, media }) => (
        <Touchable
          key={reference}
          aria-label={capitalize(i18n.s('common:photo'))}
          // A photo that is uploading or has failed has its own controls.
          onPress={!media || media.status === MediaStatus.Success ? () => open(reference) : undefined}
          style={[styles.frame, size]}
        >
          <Media
            ref={(view) => void views.current.set(reference, view)}
            id={reference}
            media={media ?? undefined}
            size="md"
          />
        </Touchable>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  // Rounding on some phones makes the tiles slightly wider than the row, which would wrap each of them.
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(GAP), maxWidth: scale(ROW) + 0.01 },
  own: { justifyContent: 'flex-end' },
  frame: {
    borderWidth: 1,
    borderColor: Colors.LIGHTGRAY,
    borderRadius: scale(12),
    backgroundColor: Colors.WHITE,
    overflow: 'hidden',
  },
  tile: { width: scale(TILE), height: scale(TILE) },
  large: { width: scale(ROW), height: scale(ROW) },
});
