import { MediaContext, MediaStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import {
  BaseStyles,
  Colors,
  type IconName,
  Image,
  scale,
  SvgIcon,
  Text,
  Touchable,
  verticalScale,
} from '~/components/ui';
import stores from '~/stores';
import type { Group } from '~/stores/groups';
import { contentUrl, type MediaItem } from '~/stores/media';

export const COVER_HEIGHT = verticalScale(180);

/** The displayed cover comes first. */
export const clubCovers = ({ coverMedia }: Group): MediaItem[] =>
  coverMedia.flatMap(({ media }) => (media && media.status !== MediaStatus.Failed ? [media] : []));

export const viewClubPhotos = (group: Group, items: readonly MediaItem[], initialId?: string) =>
  void stores.services.navigation.post('/overlays/media-light-box', {
    items,
    initial_id: initialId,
    context: MediaContext.Group,
    context_id: String(group.id),
  });

interface Props {
  group: Group;
  /** The height of the yellow band that replaces a missing cover, for users who cannot add one. */
  emptyHeight?: number;
  /** Another `CoverButton`. */
  children?: ReactNode;
}

/** The club's cover, which its admins change here. */
export const ClubCoverHero = observer(({ group, emptyHeight = 0, children }: Props) => {
  const covers = clubCovers(group);
  const [cover] = covers;
  const uploadLabel = i18n.s('groups:upload_cover');
  const upload = () => stores.services.groups.groupMedia.uploadMedia(group.id, uploadLabel, true, 1);
  return (
    <View style={[BaseStyles.bgYellow, { height: cover || group.isUserAdmin ? COVER_HEIGHT : emptyHeight }]}>
      {cover && (
        <Touchable aria-label={i18n.s('groups:view_cover')} onPress={() => viewClubPhotos(group, covers)}>
          <Image source={cover.localPath ?? contentUrl(cover.id, 'lg')} blueLoader style={styles.cover} />
        </Touchable>
      )}
      {!cover && group.isUserAdmin && (
        <Touchable onPress={upload} style={styles.upload}>
          <SvgIcon name="ico-camera" size={28} color={Colors.BLUE} />
          <Text size={14} weight={700} color={Colors.DARKBLUE}>
            {uploadLabel}
          </Text>
        </Touchable>
      )}
      <View style={styles.buttons}>
        {children}
        {cover && group.isUserAdmin && <CoverButton icon="ico-camera" label={uploadLabel} onPress={upload} />}
      </View>
    </View>
  );
});

export const CoverButton = ({
  icon,
  label,
  onPress,
  children,
}: {
  icon: IconName;
  label: string;
  onPress: () => void;
  children?: ReactNode;
}) => (
  <Touchable aria-label={label} onPress={onPress} style={styles.button}>
    <SvgIcon name={icon} size={16} color={Colors.WHITE} />
    {children}
  </Touchable>
);

const styles = StyleSheet.create({
  cover: { height: COVER_HEIGHT, backgroundColor: Colors.LIGHTGRAY },
  upload: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: scale(6) },
  buttons: {
    position: 'absolute',
    right: scale(14),
    bottom: scale(12),
    flexDirection: 'row',
    gap: scale(10),
  },
  button: {
    width: scale(32),
    height: scale(32),
    borderRadius: scale(16),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.BLACK60,
  },
});
