/*
 * Draws a loader on a yellow page and lets it fly in from the right, unless the caller asks for a
 * still one. The choice just swaps the configuration handed to the transition; the layout is the
 * same.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { Transition } from '~/components/base/Transition';
import { Image, Images } from '~/components/ui';

/**
 * Both configurations are made once here, so that rendering again passes the same objects.
 */
const flyIn = new TransitionConfig(TransitionTypes.FADE_IN_RIGHT_BIG, 500);
const standStill = new TransitionConfig();

/** The yellow splash that covers the app while it restarts. */
export const SplashLoading = ({ still = false }: { still?: boolean }) => (
  <View style={styles.page}>
    <Transition enter={still ? standStill : flyIn} style={styles.loader}>
      <View role="progressbar" aria-label={i18n.s('kit:loading')}>
        <Image source={Images.loaderBlue()} style={styles.dots} />
      </View>
    </Transition>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, padding: scale(40), alignItems: 'center', backgroundColor: Colors.YELLOW },
  loader: { marginTop: verticalScale(84) },
  dots: { width: scale(60), height: scale(60) },
});
