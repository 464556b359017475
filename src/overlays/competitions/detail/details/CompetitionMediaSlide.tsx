import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, IconButton, Image, Images, Media, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import { COMPETITION_MEDIA_SIZE } from './covers';

interface Props {
  slot: number;
  mediaId: string | undefined;
  isUploading: boolean;
  isAdmin: boolean;
  onAdd: () => void;
  onMenu: () => void;
}

export function CompetitionMediaSlide({ slot, mediaId, isUploading, isAdmin, onAdd, onMenu }: Props) {
  if (mediaId && !isUploading)
    return (
      <View style={styles.slide}>
        <Media key={mediaId} id={mediaId} size="lg" style={styles.picture} />
        {isAdmin && (
          <IconButton
            icon="ico-more"
            label={i18n.s('CoachDetailInfoComponent:upload_option_title')}
            onPress={onMenu}
            style={styles.menu}
          />
        )}
      </View>
    );
  return (
    <View style={styles.slide}>
      <Image source={Images.competitionMediaPlaceholder()} loadingDisabled containStyles={styles.picture} />
      {isUploading && (
        <Image source={Images.loader()} alt={i18n.s('kit:loading')} loadingDisabled style={styles.loader} />
      )}
      {isAdmin && !isUploading && (
        <Touchable onPress={onAdd} style={styles.add}>
          <SvgIcon name="ico-camera" size={22} color={Colors.BLUE} />
          <Text size={13} weight={700}>
            {i18n.s(
              slot === 1
                ? 'CompetitionDetailOverlay:add_primary_cover_photo'
                : 'CompetitionDetailOverlay:add_cover_photo',
            )}
          </Text>
          <Text type="note">{i18n.s('CompetitionDetailOverlay:recommended_size')}</Text>
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  slide: { height: COMPETITION_MEDIA_SIZE.height, alignItems: 'center', justifyContent: 'center' },
  picture: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' },
  loader: { width: scale(34), height: scale(34) },
  menu: {
    position: 'absolute',
    top: scale(10),
    right: scale(10),
    borderRadius: scale(22),
    backgroundColor: Colors.WHITE,
  },
  add: {
    alignItems: 'center',
    gap: scale(2),
    paddingVertical: scale(12),
    paddingHorizontal: scale(20),
    borderRadius: scale(16),
    backgroundColor: Colors.WHITE,
  },
});
