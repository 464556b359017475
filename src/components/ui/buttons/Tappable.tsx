import { Pressable } from 'react-native';
import { touchArea } from './touchArea';
import type { TouchableProps } from './Touchable';
import { useDisabled } from './useDisabled';

/** A pressable area that, unlike `Touchable`, does not throttle presses. */
export function Tappable({ slop, hitSlop, disabled, ...rest }: TouchableProps) {
  const state = useDisabled(disabled ?? false);
  // VoiceOver otherwise presses whatever lies in the middle, such as a control above a part of this one.
  const onAccessibilityTap = disabled ? undefined : (rest.onPress as (() => void) | undefined);
  return (
    <Pressable
      role="button"
      {...touchArea(rest.style, slop)}
      {...(hitSlop && { hitSlop })}
      onAccessibilityTap={onAccessibilityTap}
      {...rest}
      {...state}
    />
  );
}
