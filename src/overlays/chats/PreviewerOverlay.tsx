/*
 * Shows a picked GIF on a black page with a caption field below it. The GIF arrives as the route's
 * data, and the caption goes back through the route's callback when the user sends. Leaving by the
 * back button closes the page without calling it.
 */
import { MAX_LENGTH } from 'contract';
import { observable } from 'mobx';
import { KeyboardAvoidingView, Platform, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { safeBottomSpace, safeTopSpace } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { BaseOverlay } from '~/components/base';
import {
  BackButton,
  Colors,
  IconButton,
  Image,
  scale,
  TextInput,
  verticalScale,
  window,
} from '~/components/ui';
import type { Gif } from '~/stores/app';
import { gifSource } from '~/stores/channels';

/**
 * Keeps a tall GIF from taking the room of the back button and the caption field.
 */
const HIGHEST = window.height * 0.65;

/** Previews a picked GIF, and returns its caption. */
export default class PreviewerOverlay extends BaseOverlay<Gif> {
  override statusBarColor = Colors.BLACK;
  override transitionIn = new TransitionConfig(TransitionTypes.SLIDE_IN_UP);
  override transitionOut = new TransitionConfig(TransitionTypes.SLIDE_OUT_DOWN);
  @observable accessor caption = '';
  /**
   * Not observable, as nothing on the page is drawn from it.
   */
  private isSent = false;

  get media(): Gif {
    return this.route.data;
  }

  /**
   * Both the button and the keyboard's submit key end up here, and the page stays on screen while
   * it slides out. The flag lets the first call through, so the callback runs once. An empty
   * caption is passed on as it is.
   */
  readonly onSend = () => {
    if (this.isSent) return;
    this.isSent = true;
    this.route.callback?.(this.caption);
    void this.close();
  };

  override template() {
    // The height follows from the full width: 400 wide at a ratio of 2 gives 200. A ratio of 0.5
    // gives 800, which a window 900 high cuts to 585, and "contain" then shrinks the picture
    // instead of cropping it. A missing or zero ratio counts as 1, a square, and avoids a division
    // by zero.
    const { aspectRatio, url } = this.media;
    const height = Math.min(window.width / (aspectRatio || 1), HIGHEST);
    return (
      // Elsewhere the whole app makes room for the keyboard.
      <KeyboardAvoidingView behavior="padding" enabled={Platform.OS === 'ios'} style={styles.page}>
        <BackButton
          color={Colors.WHITE}

          onPress={this.close}
          style={styles.back}
        />
        <View style={styles.middle}>
          <Image source={gifSource(url)} resizeMode="contain" style={{ width: window.width, height }} />
        </View>
        <View style={styles.foot}>
          <TextInput
            placeholder={i18n.s('common:add_a_caption')}
            aria-label={i18n.s('common:add_a_caption')}
            placeholderTextColor={Colors.WHITE}
            maxLength={MAX_LENGTH.notes}
            value={this.caption}
            onChangeText={(text) => (this.caption = text)}
            onSubmitEditing={this.onSend}
            style={styles.caption}
          />
          <IconButton
            icon="ico-long-left-arrow"
            color={Colors.WHITE}
            label={i18n.s('common:send')}
            onPress={this.onSend}
            style={styles.send}
          />
        </View>
      </KeyboardAvoidingView>
    );
  }
}

/**
 * The page pads itself by the safe areas at the top and in the foot, as it fills the whole screen.
 */
const styles = StyleSheet.create({
  page: { flex: 1, paddingTop: safeTopSpace, backgroundColor: Colors.BLACK },
  back: { alignSelf: 'flex-start', marginLeft: scale(6) },
  middle: { flex: 1, justifyContent: 'center' },
  foot: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    paddingTop: verticalScale(10),
    paddingHorizontal: scale(16),
    paddingBottom: safeBottomSpace + verticalScale(6),
  },
  caption: {
    flex: 1,
    width: undefined,
    borderColor: Colors.WHITE,
    borderRadius: scale(23),
    backgroundColor: Colors.TRANSPARENT,
    color: Colors.WHITE,
  },
  /** The arrow points up. */
  send: {
    width: scale(46),
    height: scale(46),
    borderRadius: scale(23),
    backgroundColor: Colors.BLUE,
    transform: [{ rotate: '90deg' }],
  },
});
