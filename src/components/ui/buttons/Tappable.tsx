import { Pressable } from 'react-native';
import { touchArea } from './touchArea';
import type { TouchableProps } from './Touchable';
import { useDisabled } from './useDisabled';

/** A pressable area that, unlike `Touchable`, does not throttle presses. */
export function Tappable({ slop, hitSlop, disabled, ...rest }: TouchableProps) {
  const state = useDisabled(disabled ?? false);
  return (
    <Pressable
      role="button"
      {...touchArea(rest.style, slop)}
      {...(hitSlop && { hitSlop })}
      {...rest}
      {...state}
    />
  );
}
