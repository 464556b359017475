import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { Image, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { AdAsset } from '~/stores/ads';

const CORNER_HEIGHT = scale(22);

/** A full-width ad from one of the community's partners. */
export const AdBanner = observer(({ ad }: { ad: AdAsset }) => {
  const { navigation } = stores.services;
  const title = i18n.s('communityPartners:community_partner');
  const open = () =>
    void (ad.ctaUrl
      ? navigation.post('/overlays/zumaro-www', { path: ad.ctaUrl, title })
      : navigation.post(`/overlays/ads/${ad.campaignId}/home_banner`));
  return (
    <View>
      {/* Its touch area ends where the ad's text begins. */}
      <Pressable
        role="button"
        style={styles.corner}
        onPress={() => void navigation.post('/overlays/help/community-partners')}
      >
        <View style={styles.label}>
          <Text size={9} weight={600} color={Colors.WHITE}>
            {title}
          </Text>
        </View>
      </Pressable>
      <Touchable aria-label={ad.caption || title} onPress={open}>
        <Image source={ad.imageUrl} loadingDisabled style={styles.picture} />
      </Touchable>
    </View>
  );
});

const styles = StyleSheet.create({
  picture: { aspectRatio: 16 / 3 },
  // It overlaps the picture by its usual height, so that enlarged text pushes the ad down and does not cover it.
  corner: {
    zIndex: 1,
    alignSelf: 'flex-start',
    minHeight: CORNER_HEIGHT,
    marginBottom: -CORNER_HEIGHT,
    padding: scale(4),
    paddingLeft: scale(8),
  },
  label: {
    paddingHorizontal: scale(6),
    paddingVertical: scale(1),
    borderRadius: scale(12),
    backgroundColor: Colors.BLACK60,
  },
});
