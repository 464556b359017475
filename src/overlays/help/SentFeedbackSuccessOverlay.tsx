/*
 * Shows a full page that thanks the user after feedback was sent, with an OK button that closes
 * it. The category key in the route data selects the texts: a request to convert a listing has its
 * own pair, and other categories share the general one. Two fades run on entry, one for the
 * overlay itself and a separately configured one for its content.
 */
import { FeedbackCategory } from 'contract';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { safeBottomSpace, scale, verticalScale } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { BaseOverlay } from '~/components/base';
import { Transition } from '~/components/base/Transition';
import { Button, Image, Images, Text } from '~/components/ui';

/**
 * Created once at module level, so each render hands the same object to the transition.
 */
const slowFade = new TransitionConfig(TransitionTypes.FADE_IN, 1000);

/** Confirms that the feedback was sent. */
export default class SentFeedbackSuccessOverlay extends BaseOverlay<{ category_key: string }> {
  override transitionIn = new TransitionConfig(TransitionTypes.FADE_IN);

  override template() {
    // For 'report_bug' this is false, so the title is read from
    // 'SentFeedbackSuccessOverlay:title_send_success'.
    const isConversion = this.route.data.category_key === FeedbackCategory.ConvertListing;
    const [title, body] = isConversion
      ? ['convert_meet_listing_title', 'convert_meet_listing_body']
      : ['title_send_success', 'body_send_success'];
    return (
      <View style={styles.page}>
        <Transition enter={slowFade} style={styles.content}>
          <Image source={Images.victory()} loadingDisabled resizeMode="contain" containStyles={styles.hand} />
          <Text size={20} weight={800} align="center" role="heading">
            {i18n.s(`SentFeedbackSuccessOverlay:${title}`)}
          </Text>
          <Text size={14} weight={500} align="center">
            {i18n.s(`SentFeedbackSuccessOverlay:${body}`)}
          </Text>
        </Transition>
        <Button label="OK" onPress={this.close} />
      </View>
    );
  }
}

/**
 * `content` takes all free height and so keeps the button at the bottom, where `safeBottomSpace`
 * holds it clear of the screen's edge.
 */
const styles = StyleSheet.create({
  page: {
    flex: 1,
    paddingHorizontal: scale(20),
    paddingBottom: safeBottomSpace + verticalScale(4),
    backgroundColor: Colors.WHITE,
  },
  content: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: verticalScale(8) },
  hand: { width: scale(180), height: scale(180) },
});
