/*
 * Shows a popup with two ways out: rating the app or sending feedback instead. The rating button
 * runs an async action that requests the platform's review prompt, stores a flag and closes the
 * popup. The feedback link closes the popup and opens the feedback form without touching the flag,
 * so that path does not count as a rating.
 */
import { FeedbackCategory } from 'contract';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import i18n from '~/common/i18n';
import { Logger } from '~/common/logging';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { AsyncAction } from '~/components/forms';
import { PopupCard } from '~/components/pages/PopupCard';
import { Button, Colors, Image, Images, LinkButton, scale, Text } from '~/components/ui';
import { appReview } from '~/platform/store-page';
import { BasePopup } from './popups/BasePopup';

/** Asks for a store rating after kudos, until the user has gone through the phone's review prompt. */
export default class RateAppOverlay extends BasePopup {
  private readonly rate = new AsyncAction(async () => {
    try {
      // Without an available review the request is skipped, which is not an error: the action goes
      // on to the steps after the catch.
      if (await appReview.isAvailable()) await appReview.request();
    } catch (error) {
      Logger.warn('Error while rating: ', error);
      // Returning here skips both the flag and the close, so after a failure the popup stays open
      // and the user can press the button again.
      return this.stores.services.app.ui.indicateError();
    }
    // The prompt never reports the user's answer, so having shown it counts as rated.
    void Storage.locals.put(LocalsStorageKeys.HasGivenAppReview, true);
    // The write above is not awaited, so closing does not wait for the storage.
    await this.close();
  });

  private readonly onSendFeedback = async () => {
    // The popup closes before the form is posted, so the form opens on what lay beneath the popup.
    // The category is the last segment of the URI, as in 'send-feedback/other'.
    await this.close();
    await this.stores.services.navigation.post(`/overlays/help/send-feedback/${FeedbackCategory.Other}`);
  };

  override template() {
    const heading = i18n.s('RateAppOverlay:heading');
    return (
      <PopupCard label={heading} onClose={this.close}>
        <View aria-hidden style={styles.band}>
          <Svg width="100%" height="100%" viewBox="0 0 300 200" preserveAspectRatio="none">
            <Path d="M0 0H300V136L0 200Z" fill={Colors.GREEN} />
            <Path d="M150 0V170M0 153H300" stroke={Colors.WHITE} strokeOpacity={0.7} strokeWidth={4} />
          </Svg>
        </View>
        <Image
          source={Images.backToBack()}
          resizeMode="contain"
          loadingDisabled
          align="center"
          style={styles.picture}
        />
        <Text size={24} weight={900} align="center" role="heading">
          {heading}
        </Text>
        <Text type="body" color={Colors.DARKGRAY} align="center">
          {i18n.s('RateAppOverlay:description')}
        </Text>
        <Button label={i18n.s('RateAppOverlay:cta')} style={styles.button} {...this.rate.button()} />
        <View style={styles.link}>
          <LinkButton label={i18n.s('common:give_feedback')} onPress={this.onSendFeedback} />
        </View>
      </PopupCard>
    );
  }
}

/**
 * `band` is positioned absolutely, so it takes no room in the card, and the picture and texts
 * rendered after it are drawn on top of it.
 */
const styles = StyleSheet.create({
  band: { position: 'absolute', top: 0, left: 0, right: 0, height: scale(200) },
  picture: { width: scale(200), height: scale(200) },
  button: { marginTop: scale(8) },
  link: { alignItems: 'center', marginBottom: -scale(10) },
});
