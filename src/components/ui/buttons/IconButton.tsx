import { StyleSheet } from 'react-native';
import type { IconName } from '~/common/colors';
import { SvgIcon } from '../artwork';
import { Touchable, type TouchableProps } from './Touchable';

interface Props extends TouchableProps {
  icon: IconName;
  /** The translated accessibility label. */
  label: string;
  size?: number;
  color?: string;
}

/** A pressable icon with a full-size touch target. */
export const IconButton = ({ icon, label, size = 20, color, style, children, ...rest }: Props) => (
  <Touchable aria-label={label} {...rest} style={[styles.area, style]}>
    <SvgIcon name={icon} size={size} color={color} />
    {children}
  </Touchable>
);

const styles = StyleSheet.create({
  area: { minWidth: 44, minHeight: 44, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
});
