/*
 * Draws one square of the photo library in one of three states. A stored photo opens the light
 * box, an upload in progress is left to Media, and a failed upload shows its local picture under
 * buttons to retry or discard it. The tile observes the item and its media, so it moves from state
 * to state as the upload changes them.
 */
import { MediaStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { formatDateFromUnix } from '~/common/time';
import { Colors, Image, Media, scale, SvgIcon, Text, Touchable, window } from '~/components/ui';
import stores from '~/stores';
import type { Group, GroupMedia } from '~/stores/groups';
import { contentUrl } from '~/stores/media';

export const PHOTOS_PER_ROW = 4;
const GAP = 2;
/**
 * Only the gaps between tiles are subtracted. On a window 390 wide that gives (390 - 2 * 3) / 4 =
 * 96, and the right margin of the last tile falls beyond the edge.
 */
const SIZE = (window.width - GAP * (PHOTOS_PER_ROW - 1)) / PHOTOS_PER_ROW;

interface Props {
  group: Group;
  item: GroupMedia;
  onOpen: (id: string) => void;
}

export const LibraryTile = observer(({ group, item, onOpen }: Props) => {
  const media = item.media!;
  // The local file is preferred while it is known, so a photo just sent from this device need not
  // be downloaded again.
  if (!item.isUnsent)
    return (
      <Touchable
        aria-label={i18n.s('groups:view_photo', {
          date: formatDateFromUnix(media.createdAt, undefined, 'D MMMM'),
        })}
        onPress={() => onOpen(media.id)}
        style={styles.tile}
      >
        <Image
          source={media.localPath ?? contentUrl(media.id, 'md')}
          loadingDisabled
          style={styles.picture}
        />
      </Touchable>
    );
  // Any unsent status other than Failed counts as still under way and cannot be pressed.
  if (media.status !== MediaStatus.Failed)
    return (
      <View style={styles.tile}>
        <Media id={media.id} media={media} />
      </View>
    );
  const { services } = stores;
  // The item's own status reports another failure.
  const retry = () => services.media.retryUpload(media).catch(() => {});
  // The picture itself is not pressable here, as the photo has no stored version to open; only the
  // two icons react.
  return (
    <View style={styles.tile}>
      <Image source={media.localPath} loadingDisabled style={styles.picture} />
      <View style={styles.failed}>
        <Text size={9.5} weight={700} color={Colors.RED} align="center">
          {i18n.s('common:error_uploading')}
        </Text>
        <View style={styles.actions}>
          <SvgIcon
            name="ico-reset"
            size={16}
            color={Colors.BLUE}
            label={i18n.s('common:retry')}
            onPress={retry}
          />
          <SvgIcon
            name="ico-trash"
            size={16}
            color={Colors.RED}
            label={i18n.s('common:remove')}
            onPress={() => services.groups.groupMedia.discardUpload(group.id, item)}
          />
        </View>
      </View>
    </View>
  );
});

/**
 * The failed layer covers the whole tile but is slightly transparent, so the user can still tell
 * which photo it is about.
 */
const styles = StyleSheet.create({
  tile: { width: SIZE, height: SIZE, marginRight: GAP, marginBottom: GAP, backgroundColor: Colors.WHITEGRAY },
  picture: { height: SIZE },
  failed: {
    ...StyleSheet.absoluteFill,
    justifyContent: 'space-evenly',
    paddingHorizontal: scale(4),
    backgroundColor: 'rgba(255, 255, 255, 0.88)',
  },
  actions: { flexDirection: 'row', justifyContent: 'space-around' },
});
