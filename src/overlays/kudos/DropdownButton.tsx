import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { scale, SvgIcon, Tappable } from '~/components/ui';

interface Props {
  /** The accessibility label of a button without text. */
  label?: string;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** The current choice, with a triangle that says it can be changed. */
export const DropdownButton = ({ label, onPress, style, children }: Props) => (
  <Tappable role="button" aria-label={label} onPress={onPress} style={[styles.button, style]}>
    {children}
    <SvgIcon name="ico-arrow-down-fill" size={9} />
  </Tappable>
);

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', gap: scale(6), minHeight: 44 },
});
