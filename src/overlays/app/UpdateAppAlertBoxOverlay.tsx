/*
 * Floats the release notes as a card over a dimmed page. The backdrop and the cross both lead to
 * the inherited close, and the update button comes with the notes.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, window } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { BaseOverlay } from '~/components/base';
import { IconButton } from '~/components/ui';
import { ReleaseNotes } from './ReleaseNotes';

/** Announces a new version; a tap outside the card dismisses it. */
export default class UpdateAppAlertBoxOverlay extends BaseOverlay {
  override transitionIn = new TransitionConfig(TransitionTypes.SLIDE_IN_UP);
  override transitionOut = new TransitionConfig(TransitionTypes.SLIDE_OUT_DOWN);

  override template() {
    // The backdrop comes first and so lies beneath the cross and the card. A tap on the card does
    // not reach it, as the two are siblings. Screen readers skip the backdrop and use the labelled
    // cross.
    return (
      <View style={styles.page}>
        <Pressable style={StyleSheet.absoluteFill} accessible={false} tabIndex={-1} onPress={this.close} />
        <IconButton
          icon="ico-cancel"
          color={Colors.WHITE}
          label={i18n.s('common:close')}
          onPress={this.close}
          style={styles.close}
        />
        <View role="dialog" aria-label={i18n.s('UpgradeAppOverlay:title')} style={styles.card}>
          <ReleaseNotes />
        </View>
      </View>
    );
  }
}

/**
 * On a window 800 high the card stops at 560, and the notes inside it scroll. Hiding the overflow
 * cuts the yellow heading to the round corners.
 */
const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center', padding: scale(16), backgroundColor: 'rgba(70, 55, 0, 0.8)' },
  close: { alignSelf: 'flex-end' },
  card: {
    maxHeight: window.height * 0.7,
    borderRadius: scale(16),
    overflow: 'hidden',
    backgroundColor: Colors.WHITE,
  },
});
