import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import i18n from '~/common/i18n';

interface Props {
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/**
 * The area around a sheet or menu, which closes it. VoiceOver presses the middle of an area, where the sheet lies, unless
 * the area handles its taps.
 */
export const CloseArea = ({ onPress, style }: Props) => (
  <Pressable
    role="button"
    aria-label={i18n.s('common:close')}
    style={[StyleSheet.absoluteFill, style]}
    onPress={onPress}
    onAccessibilityTap={onPress}
  />
);
