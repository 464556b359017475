/*
 * Closes onboarding with a full-page picture, a title and the user's default sticker. The page
 * keeps no state: the sticker is read from user state while rendering. The ribbon button calls the
 * app service's main(), whereas the back button just closes this overlay.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { safeBottomSpace, safeTopSpace, scale, verticalScale } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { BackButton, Image, Images, Sticker, Text } from '~/components/ui';
import { PageAnnouncement } from '~/components/ui/text/announce';
import { RibbonButton } from './RibbonButton';

/** The last page of onboarding. */
export default class OnboardCompletedOverlay extends BaseOverlay {
  /**
   * The same yellow as the page, so that the status bar blends into it.
   */
  override statusBarColor = Colors.YELLOW;

  /**
   * The picture fills the page and is out of the layout flow. It has to stay ahead of the other
   * elements, since later siblings are drawn on top of it.
   */
  override template() {
    return (
      <View style={styles.page}>
        <PageAnnouncement title={i18n.s('OnboardCompletedOverlay:header')} />
        <Image source={Images.onboardCompleted()} loadingDisabled containStyles={styles.ground} />
        <BackButton onPress={this.close} style={styles.back} />
        <Text size={31} weight={900} align="center" role="heading" style={styles.title}>
          {i18n.s('OnboardCompletedOverlay:header')}
        </Text>
        <Sticker sticker={this.stores.states.user.defaultSticker} style={styles.sticker} />
        <RibbonButton
          label={i18n.s('OnboardCompletedOverlay:get_started')}
          onPress={() => this.stores.services.app.main()}
          style={styles.ribbon}
        />
      </View>
    );
  }
}

/**
 * The page centres its children without stretching them, so the ribbon gets its width from left
 * and right together. It is pinned to the bottom and does not move with the title's height.
 */
const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', backgroundColor: Colors.YELLOW },
  ground: StyleSheet.absoluteFill,
  back: { alignSelf: 'flex-start', marginTop: safeTopSpace + verticalScale(12), marginLeft: scale(6) },
  title: { marginTop: verticalScale(84), letterSpacing: scale(-0.9), paddingHorizontal: scale(16) },
  sticker: { width: scale(175), height: scale(175), marginTop: verticalScale(18) },
  ribbon: {
    position: 'absolute',
    left: scale(36),
    right: scale(36),
    bottom: safeBottomSpace + verticalScale(4),
  },
});
