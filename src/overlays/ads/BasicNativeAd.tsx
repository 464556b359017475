/*
 * Draws one ad as a tappable row with its picture, vendor, caption and call to action. The ad
 * supplies everything but the vendor's name, which comes from the matching campaign in the store.
 */
import { observer } from 'mobx-react-lite';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors, Image, scale, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { AdAsset } from '~/stores/ads';

interface Props {
  ad?: AdAsset | null;
  /** Where the card is shown, such as "marketplace". The campaign page reports it to the server. */
  context: string;
  /**
   * Applied after the row's own style, so it wins where both set the same property.
   */
  containerStyle?: StyleProp<ViewStyle>;
}

/** A first-party ad as a row that opens its campaign. */
export const BasicNativeAd = observer(({ ad, context, containerStyle }: Props) => {
  if (!ad) return null;
  // The campaign may be absent from the store. The row then still works, with an empty vendor
  // line.
  const campaign = stores.states.ads.campaigns.find(({ id }) => id === ad.campaignId);
  // A campaign "c7" shown in "marketplace" opens `/overlays/ads/c7/marketplace`.
  const onShowAd = () => stores.services.navigation.post(`/overlays/ads/${ad.campaignId}/${context}`);
  return (
    <Touchable onPress={onShowAd} style={[styles.row, containerStyle]}>
      <Image source={ad.imageUrl} resizeMode="contain" loadingDisabled style={styles.picture} />
      <View style={styles.texts}>
        <Text type="badge" uppercase color={Colors.DARKGRAY} numberOfLines={1}>
          {campaign?.vendor?.name}
        </Text>
        <Text size={14} numberOfLines={2}>
          {ad.caption}
        </Text>
        <Text size={13} weight={700} color={Colors.BLUE}>
          {ad.ctaText}
        </Text>
      </View>
    </Touchable>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(12) },
  picture: { width: scale(70), height: scale(70), borderRadius: scale(12) },
  texts: { flex: 1, gap: scale(2) },
});
