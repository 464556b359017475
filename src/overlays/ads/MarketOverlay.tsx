/*
 * Shows the ad thumbnails held in the ads store as cards in a bottom sheet, followed by a contact
 * link. Each card is a `BasicNativeAd`, which handles its own press and opens the campaign. This
 * class only reads the store and starts no request for ads, and with an empty list a picture takes
 * the place of the cards.
 */
import { FeedbackCategory } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { cardStyle, Colors, Image, Images, LinkButton, scale, Text, verticalScale } from '~/components/ui';
import { BaseBottomSheet, BottomSheetUI } from '~/components/ui/sheets';
import { BasicNativeAd } from './BasicNativeAd';

/** Lists the campaigns of all partners and invites new advertisers. */
export default class MarketOverlay extends BaseBottomSheet {
  /**
   * The category is part of the path, so the feedback page receives it with the route. The arrow
   * function keeps `this` bound when it is handed over as `onPress`.
   */
  private readonly onContact = () =>
    this.stores.services.navigation.post(`/overlays/help/send-feedback/${FeedbackCategory.PromoteBrand}`);

  override template() {
    const ads = this.stores.states.ads.thumbnails;
    return (
      <BottomSheetUI
        snapPoints={['60%']}
        scrollable
        onClose={this.close}
        contentBackgroundColor={Colors.LIGHTBLUE}
        contentContainerStyle={styles.sheet}
        headerComponent={
          <Text size={18} weight={800} role="heading" style={styles.title}>
            {i18n.s('marketplace:marketplace')}
          </Text>
        }
      >
        {ads.map((ad) => (
          <BasicNativeAd
            key={ad.id}
            ad={ad}
            context="marketplace"
            containerStyle={[cardStyle, styles.card]}
          />
        ))}
        {ads.length === 0 && (
          <View style={styles.circle}>
            <Image source={Images.speaker()} resizeMode="contain" loadingDisabled style={styles.speaker} />
          </View>
        )}
        <View style={styles.upsell}>
          <Text size={14} weight={700} align="center">
            {i18n.s('marketplace:upsell.prompt')}
          </Text>
          <LinkButton label={i18n.s('common:contact_us')} onPress={this.onContact} />
        </View>
      </BottomSheetUI>
    );
  }
}

/**
 * The circle has no fixed size. The picture of 90 plus a padding of 24 on both sides makes 138,
 * and a radius of 70 is just over half of that, which rounds it fully. A larger picture or padding
 * needs a larger radius.
 */
const styles = StyleSheet.create({
  sheet: { paddingTop: verticalScale(16), paddingHorizontal: scale(12), backgroundColor: Colors.LIGHTBLUE },
  title: { marginBottom: verticalScale(10), marginLeft: scale(4) },
  card: { padding: scale(12), marginBottom: scale(12) },
  circle: {
    alignSelf: 'center',
    padding: scale(24),
    borderRadius: scale(70),
    backgroundColor: Colors.PALEYELLOW,
  },
  speaker: { width: scale(90), height: scale(90) },
  upsell: { alignItems: 'center', marginVertical: verticalScale(12) },
});
