/*
 * Shows a slide show above a panel of texts, whose button asks for consent through the ads
 * service. The button takes its props from the `consent` action, which either closes the page and
 * says thanks or reports an error and leaves the page open. The close icon skips that action and
 * just closes the page.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Logger } from '~/common/logging';
import { safeBottomSpace, scale, verticalScale } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { BaseOverlay } from '~/components/base';
import { AsyncAction } from '~/components/forms';
import { Button, Colors, IconButton, SvgIcon, Text } from '~/components/ui';
import { ConsentPictures } from './ConsentPictures';

/** Explains why the app shows ads, before the ad network's own consent form. */
export default class ThirdPartyAdsConsentOverlay extends BaseOverlay {
  override transitionIn = new TransitionConfig(TransitionTypes.SLIDE_IN_UP);
  override transitionOut = new TransitionConfig(TransitionTypes.SLIDE_OUT_DOWN);

  /**
   * The `try` covers only the consent request, so an error while closing is not reported as a
   * failed request.
   */
  private readonly consent = new AsyncAction(async () => {
    const { ads, app } = this.stores.services;
    try {
      await ads.thirdParty.requestConsent();
    } catch (error) {
      Logger.warn('ADS', error);
      // Returning here skips the closing and the thanks, so the person can try again from the same
      // page.
      return app.ui.indicateError();
    }
    // Closing is awaited first, so the thanks appear once the page has finished closing.
    await this.close();
    app.ui.indicate(i18n.s('common:support_zumaro.thank_you'));
  });

  override template() {
    return (
      <View style={styles.page}>
        <ConsentPictures />
        <IconButton
          icon="ico-close-fill"
          size={24}
          label={i18n.s('common:close')}
          onPress={this.close}
          style={[styles.close, { top: this.stores.states.app.ui.safeTopSpace + verticalScale(4) }]}
        />
        <View style={styles.panel}>
          <View style={styles.badge}>
            <SvgIcon name="ico-heart-energy" size={28} />
          </View>
          <ScrollView style={styles.scroll} contentContainerStyle={styles.texts}>
            <Text size={22} weight={900} align="center" role="heading">
              {i18n.s('ads:consent.title')}
            </Text>
            <Text size={14} weight={700} align="center">
              {i18n.s('ads:consent.subtitle')}
            </Text>
            <Text type="body" color={Colors.DARKGRAY} align="center">
              {i18n.s('ads:consent.description')}
            </Text>
          </ScrollView>
          <Button
            size="sm"
            label={i18n.s('ads:consent.cta')}
            style={styles.button}
            {...this.consent.button()}
          />
        </View>
      </View>
    );
  }
}

/**
 * Used for the size, the radius and the offset of the badge. Half of it as radius makes a circle,
 * and half of it as negative margin puts the centre of the badge on the panel's top edge.
 */
const BADGE = scale(70);
/**
 * The panel is pulled up by exactly its corner radius, so the pictures, and not the white page,
 * show behind the rounded corners.
 */
const CORNER = scale(24);

/**
 * `scroll` must not grow, or it would fill the panel and push the button to the bottom. It takes
 * the height of its texts and scrolls when they do not fit.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  close: { position: 'absolute', right: scale(6) },
  panel: {
    flex: 1,
    alignItems: 'center',
    marginTop: -CORNER,
    paddingBottom: safeBottomSpace + verticalScale(12),
    borderTopLeftRadius: CORNER,
    borderTopRightRadius: CORNER,
    backgroundColor: Colors.WHITE,
  },
  badge: {
    width: BADGE,
    height: BADGE,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: -BADGE / 2,
    borderRadius: BADGE / 2,
    borderWidth: scale(4),
    borderColor: Colors.WHITE,
    backgroundColor: Colors.YELLOW,
  },
  scroll: { flexGrow: 0, alignSelf: 'stretch' },
  texts: { gap: verticalScale(6), paddingHorizontal: scale(28), paddingVertical: verticalScale(12) },
  button: { minWidth: scale(176), marginTop: verticalScale(8) },
});
