/*
 * Wraps an icon in a Touchable and swaps it for a loading mark while busy. Children are drawn
 * after either of them, so they stay during loading.
 */
import { StyleSheet } from 'react-native';
import type { IconName } from '~/common/colors';
import { SvgIcon } from '../artwork';
import { LoadingMark } from '../marks/LoadingMark';
import { Touchable, type TouchableProps } from './Touchable';

interface Props extends TouchableProps {
  icon: IconName;
  /** The translated accessibility label. */
  label: string;
  /**
   * Applies to the icon only: the loading mark stays at 24.
   */
  size?: number;
  color?: string;
  isBusy?: boolean;
}

/** A pressable icon with a full-size touch target. */
export const IconButton = (props: Props) => {
  // `disabled` is read from `rest` and set after the spread, so a busy button stays blocked even
  // if the caller passes `disabled={false}`.
  const { icon, label, size = 20, color, isBusy = false, style, children, ...rest } = props;
  return (
    <Touchable
      aria-label={label}
      aria-busy={isBusy}
      {...rest}
      disabled={isBusy || rest.disabled}
      style={[styles.area, style]}
    >
      {isBusy ? <LoadingMark size={24} isBlue /> : <SvgIcon name={icon} size={size} color={color} />}
      {children}
    </Touchable>
  );
};

const styles = StyleSheet.create({
  area: { minWidth: 44, minHeight: 44, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
});
