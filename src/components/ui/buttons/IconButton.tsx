import { StyleSheet } from 'react-native';
import type { IconName } from '~/common/colors';
import { SvgIcon } from '../artwork';
import { Touchable, type TouchableProps } from './Touchable';

interface Props extends TouchableProps {
  icon: IconName;
  /** What the icon says, in the person's language. */
  label: string;
  size?: number;
  color?: string;
}

/** An icon that can be pressed, in a square as large as a finger needs. */
export const IconButton = ({ icon, label, size = 20, color, style, children, ...rest }: Props) => (
  <Touchable aria-label={label} {...rest} style={[styles.area, style]}>
    <SvgIcon name={icon} size={size} color={color} />
    {children}
  </Touchable>
);

const styles = StyleSheet.create({
  area: { minWidth: 44, minHeight: 44, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
});
