import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, window } from '~/common/scaling';
import { TransitionTypes } from '~/common/transitions';
import { Layer } from '../dialogs/Layer';
import { IconButton } from '../buttons/IconButton';
import { LoadingMark } from '../marks/LoadingMark';

export const ModalAnchor = StyleSheet.create({
  Center: { justifyContent: 'center' },
  Bottom: { justifyContent: 'flex-end' },
});

/** A dark yellow-brown that contrasts with the white close button. */
const DARK = 'rgba(70, 55, 0, 0.8)';

interface Props {
  isVisible?: boolean;
  /** The accessibility label. */
  label: string;
  /** Without it the modal has no close button, and ignores the back key and taps outside. */
  onRequestClose?: () => void;
  /** Handles Escape and Back in a browser when there is no `onRequestClose`. Defaults to a tap outside. */
  onEscape?: () => void;
  anchor?: ViewStyle;
  style?: StyleProp<ViewStyle>;
  showCancel?: boolean;
  loading?: boolean;
  backdropColor?: string;
  onBackdropPress?: () => void;
  animationIn?: TransitionTypes;
  animationOut?: TransitionTypes;
  children?: ReactNode;
}

/** A controlled modal with arbitrary content, centred or at the bottom. */
export function Modal({
  isVisible = true,
  label,
  onRequestClose,
  anchor = ModalAnchor.Center,
  style,
  showCancel = true,
  loading = false,
  backdropColor = DARK,
  onBackdropPress = onRequestClose,
  onEscape = onBackdropPress,
  animationIn = TransitionTypes.SLIDE_IN_UP,
  animationOut = TransitionTypes.SLIDE_OUT_DOWN,
  children,
}: Props) {
  return (
    <Layer
      visible={isVisible}
      label={label}
      enter={animationIn}
      leave={animationOut}
      tint={backdropColor}
      onTintPress={onBackdropPress}
      onBack={onRequestClose}
      onEscape={onEscape}
    >
      {loading ? (
        <View style={styles.loading}>
          <LoadingMark size={32} />
        </View>
      ) : (
        <View style={[styles.box, anchor, style]}>
          {onRequestClose && showCancel && (
            <IconButton
              icon="ico-cancel"
              size={24}
              color={Colors.WHITE}
              label={i18n.s('common:close')}
              onPress={onRequestClose}
              style={styles.cross}
            />
          )}
          {children}
        </View>
      )}
    </Layer>
  );
}

const styles = StyleSheet.create({
  box: { flex: 1, pointerEvents: 'box-none' },
  loading: { marginTop: window.height / 4 },
  cross: { alignSelf: 'flex-end', margin: scale(8) },
});
