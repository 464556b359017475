/*
 * Draws one ad as a pressable line of the list, with its picture beside the vendor's name, the
 * caption and the call to action. The ad itself holds a campaign id, so the vendor's name is
 * looked up in the ads store during render. If no campaign is found, the name stays blank and the
 * rest still shows.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { Image, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { AdAsset } from '~/stores/ads';

/** An ad from one of the community's partners. */
export const AdRow = observer(({ ad }: { ad: AdAsset }) => {
  const { services, states } = stores;
  // Ends in `home_activities`, where `AdBanner` ends its path in `home_banner`, so the two
  // placements stay distinguishable.
  const open = () => void services.navigation.post(`/overlays/ads/${ad.campaignId}/home_activities`);
  return (
    <Touchable style={styles.row} onPress={open}>
      <Image source={ad.imageUrl} loadingDisabled containStyles={styles.picture} />
      <View style={styles.words}>
        <Text type="groupLabel" numberOfLines={1}>
          {states.ads.getCampaignById(ad.campaignId)?.vendor.name}
        </Text>
        <Text size={14} numberOfLines={2}>
          {ad.caption}
        </Text>
        <Text size={12} weight={700} color={Colors.BLUE}>
          {ad.ctaText}
        </Text>
      </View>
    </Touchable>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    paddingHorizontal: scale(16),
    paddingVertical: verticalScale(12),
    backgroundColor: Colors.WHITE,
  },
  picture: { width: scale(70), height: scale(70), borderRadius: scale(12) },
  words: { flex: 1, gap: verticalScale(1) },
});
