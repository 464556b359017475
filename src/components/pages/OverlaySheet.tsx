import type { ReactNode } from 'react';
import { KeyboardAvoidingView, Platform, Pressable, StyleSheet } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, window } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { Transition } from '~/components/base/Transition';
import { IconButton, Image, Images } from '~/components/ui';

interface Props {
  isLoading?: boolean;
  isLeaving: boolean;
  /** The content's position: at the bottom of the page, or centred. */
  at: 'foot' | 'middle';
  /** False when the content has its own button to close it. */
  hasCross?: boolean;
  onClose: () => void;
  children: ReactNode;
}

const ENTER = new TransitionConfig(TransitionTypes.SLIDE_IN_UP);
const LEAVE = new TransitionConfig(TransitionTypes.FADE_OUT_DOWN);

/** A modal that renders in its overlay and not in a dialog, so that messages and later pages show above it. */
export const OverlaySheet = ({ isLoading, isLeaving, at, hasCross = true, onClose, children }: Props) => (
  <>
    <Pressable accessible={false} tabIndex={-1} style={styles.ground} onPress={onClose} />
    {isLoading ? (
      <Image source={Images.loaderBlue()} loadingDisabled align="center" style={styles.loader} />
    ) : (
      <Transition enter={ENTER} leave={LEAVE} leaving={isLeaving} style={styles.whole}>
        <KeyboardAvoidingView
          behavior="padding"
          // On Android the root view already avoids the keyboard.
          enabled={Platform.OS === 'ios'}
          style={[styles.whole, styles[at]]}
        >
          {hasCross && (
            <IconButton
              icon="ico-cancel"
              size={24}
              color={Colors.WHITE}
              label={i18n.s('common:close')}
              onPress={onClose}
              style={styles.cross}
            />
          )}
          {children}
        </KeyboardAvoidingView>
      </Transition>
    )}
  </>
);

const styles = StyleSheet.create({
  ground: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(70, 55, 0, 0.8)' },
  whole: { flex: 1, pointerEvents: 'box-none' },
  foot: { justifyContent: 'flex-end' },
  middle: { justifyContent: 'center' },
  loader: { width: scale(32), height: scale(32), marginTop: window.height / 4 },
  cross: { alignSelf: 'flex-end', margin: scale(8) },
});
