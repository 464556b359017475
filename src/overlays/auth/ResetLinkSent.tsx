/*
 * Shows a sticker and a message that drop in together over a green page, with a button below that
 * calls back to the owner. It keeps no state and does not navigate by itself.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { safeBottomSpace, scale, verticalScale } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { Transition } from '~/components/base/Transition';
import { Button, Sticker, Text } from '~/components/ui';

/**
 * Made once outside the component, so that drawing again passes the same configuration.
 */
const comeDown = new TransitionConfig(TransitionTypes.FADE_IN_DOWN, 500);

/** Confirms that the reset link was sent, and links back to the login. */
export const ResetLinkSent = ({ onLogin }: { onLogin: () => void }) => (
  <View style={styles.page}>
    <View style={styles.across} />
    <View style={styles.along} />
    <Transition enter={comeDown} style={styles.middle}>
      <Sticker sticker="victory" style={styles.hand} />
      <Text size={18} weight={800} align="center" role="status" style={styles.words}>
        {i18n.s('AuthOverlays:checkEmail')}
      </Text>
    </Transition>
    <Button label={i18n.s('AuthOverlays:backLogin')} onPress={onLogin} />
  </View>
);

/**
 * The constant assertion keeps 'absolute' as a literal type; widened to string, it would not fit
 * the style type when spread below.
 */
const line = { position: 'absolute', backgroundColor: 'rgba(255, 255, 255, 0.5)' } as const;

/**
 * The two lines meet 76% of the way down, at 608 on a page 800 high: one runs across the full
 * width, the other from there to the bottom. They come first in the page, so the message and the
 * button are drawn over them.
 */
const styles = StyleSheet.create({
  page: {
    flex: 1,
    paddingHorizontal: scale(20),
    paddingBottom: safeBottomSpace + verticalScale(4),
    backgroundColor: Colors.GREEN,
  },
  across: { ...line, left: 0, right: 0, top: '76%', height: scale(4.5) },
  along: { ...line, left: '50%', top: '76%', bottom: 0, width: scale(4.5) },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: verticalScale(20) },
  hand: { width: scale(175), height: scale(175) },
  words: { maxWidth: scale(270) },
});
