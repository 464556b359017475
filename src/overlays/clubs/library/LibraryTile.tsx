import { MediaStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { formatDateFromUnix } from '~/common/time';
import { Colors, Image, Media, scale, SvgIcon, Touchable, window } from '~/components/ui';
import stores from '~/stores';
import type { Group, GroupMedia } from '~/stores/groups';
import { contentUrl } from '~/stores/media';

export const PHOTOS_PER_ROW = 4;
const GAP = 2;
const SIZE = (window.width - GAP * (PHOTOS_PER_ROW - 1)) / PHOTOS_PER_ROW;

interface Props {
  group: Group;
  item: GroupMedia;
  onOpen: (id: string) => void;
}

export const LibraryTile = observer(({ group, item, onOpen }: Props) => {
  const media = item.media!;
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
  return (
    <View style={styles.tile}>
      <Media id={media.id} media={media} />
      {media.status === MediaStatus.Failed && (
        <Touchable
          aria-label={i18n.s('common:remove')}
          onPress={() => stores.services.groups.groupMedia.discardUpload(group.id, item)}
          style={styles.remove}
        >
          <SvgIcon name="ico-close-fill" size={16} />
        </Touchable>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  tile: { width: SIZE, height: SIZE, marginRight: GAP, marginBottom: GAP, backgroundColor: Colors.WHITEGRAY },
  picture: { height: SIZE },
  remove: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: scale(24),
    height: scale(24),
    alignItems: 'center',
    justifyContent: 'center',
  },
});
