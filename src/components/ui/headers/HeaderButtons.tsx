/*
 * Lays out a row of header buttons from a list of descriptions. For each entry the first match
 * wins: an empty entry is skipped, a custom component is shown as it is, a busy button becomes a
 * spinner, and the rest become touchables with an icon, a text or both.
 */
import type { ReactNode } from 'react';
import {
  ActivityIndicator,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import i18n from '~/common/i18n';
import { SvgIcon } from '../artwork';
import { Text } from '../text/Text';
import { Touchable } from '../buttons/Touchable';

export interface HeaderButton {
  action?: () => void;
  icon?: IconName;
  text?: string;
  /** The accessibility label of an icon-only button. */
  label?: string;
  /** Shows a spinner in its place. */
  isBusy?: boolean;
  /**
   * Applied to the icon and to the text alike; `containerStyle` is for the box around them.
   */
  style?: StyleProp<TextStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  /** A custom view that replaces the button. */
  component?: ReactNode;
}

interface Props {
  /**
   * Empty entries let a caller write a condition in place of a button.
   */
  buttons?: readonly (HeaderButton | null | undefined | false)[];
  iconSize?: number;
}

export const HeaderButtons = ({ buttons = [], iconSize = 20 }: Props) => (
  <View style={styles.row}>
    {buttons.map((button, index) => {
      if (!button) return null;
      const { action, icon, text, label, isBusy, style, containerStyle, component } = button;
      // React needs distinct keys in a row, so two buttons must not share an icon, nor a text if
      // they have no icon. Skipped entries count in the index, so a button keyed by it keeps its
      // key when one before it appears.
      const key = icon ?? text ?? index;
      if (component) return <View key={key}>{component}</View>;
      // The spinner's box has the button's style, so its minimum size stays, but no press handler,
      // so a second tap does nothing.
      if (isBusy)
        return (
          <View key={key} style={[styles.button, containerStyle]}>
            <ActivityIndicator color={Colors.BLUE} aria-label={i18n.s('kit:loading')} />
          </View>
        );
      return (
        <Touchable key={key} aria-label={label} onPress={action} style={[styles.button, containerStyle]}>
          <SvgIcon name={icon} size={iconSize} style={style} />
          {text && (
            <Text size={14} weight={700} color={Colors.BLUE} keepsSize style={style}>
              {text}
            </Text>
          )}
        </Touchable>
      );
    })}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    minWidth: 44,
    minHeight: 44,
    paddingHorizontal: 6,
  },
});
