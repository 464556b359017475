/*
 * Greets the user and offers two ways on: choosing a community or entering a club code. Both
 * buttons simply post a route and nothing is stored here, so most of the code is layout. The scene
 * of sky and park takes the height that the words and buttons leave over.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { safeBottomSpace, scale, verticalScale, window } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { BaseOverlay } from '~/components/base';
import { Button, Image, Images, Text } from '~/components/ui';
import { PageAnnouncement } from '~/components/ui/text/announce';

/** Welcomes a user who has no community yet. */
export default class OnboardWelcomeOverlay extends BaseOverlay {
  /**
   * The same blue as the sky, so that the scene seems to reach the top edge of the screen.
   */
  override statusBarColor = Colors.BLUE;
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT_LEFT);

  /**
   * The sky is a plain coloured view that grows to fill whatever the picture leaves free, so
   * taller windows show more blue and the picture keeps its size.
   */
  override template() {
    const { navigation } = this.stores.services;
    return (
      <View style={styles.page}>
        <View style={styles.scene}>
          <View style={styles.sky} />
          <Image source={Images.park()} loadingDisabled resizeMode="contain" containStyles={styles.park} />
        </View>
        <View style={styles.words}>
          <PageAnnouncement title={i18n.s('OnboardWelcomeOverlay:header')} />
          <Text type="screenTitle" align="center" role="heading">
            {i18n.s('OnboardWelcomeOverlay:header')}
          </Text>
          <Text type="body" align="center">
            {i18n.s('OnboardWelcomeOverlay:intro')}
          </Text>
        </View>
        <View style={styles.buttons}>
          <Button
            label={i18n.s('common:get_started')}
            onPress={() => navigation.post('/overlays/community-center/select/onboard')}
          />
          <Button
            type="blue-stroke"
            label={i18n.s('OnboardWelcomeOverlay:have_club_code')}
            onPress={() => navigation.post('/overlays/onboard/club-code')}
          />
        </View>
      </View>
    );
  }
}

/** The illustration's aspect ratio. */
const HEIGHT_TO_WIDTH = 580 / 390;

/**
 * HEIGHT_TO_WIDTH has to be declared above, since it is read while the module loads; the window's
 * width is read then too, so a later resize does not change the park. A width of 390 makes the
 * park 580 high. In a scene 640 high, the sky gets 61, with the one point of overlap. In a scene
 * 500 high the sky gets nothing, and the top 79 points are cut off because the content is aligned
 * to the bottom.
 */
const styles = StyleSheet.create({
  page: { flex: 1, paddingBottom: safeBottomSpace + verticalScale(4), backgroundColor: Colors.WHITE },
  // In a short window the sky is cropped, never the ground.
  scene: { flex: 1, justifyContent: 'flex-end', overflow: 'hidden' },
  sky: { flex: 1, backgroundColor: Colors.BLUE },
  // Overlaps the sky by one point, or pixel rounding leaves a white seam.
  park: { width: window.width, height: window.width * HEIGHT_TO_WIDTH, flexShrink: 0, marginTop: -1 },
  words: {
    gap: verticalScale(4),
    paddingTop: verticalScale(8),
    paddingBottom: verticalScale(16),
    paddingHorizontal: scale(40),
  },
  buttons: { gap: verticalScale(8), paddingHorizontal: scale(20) },
});
