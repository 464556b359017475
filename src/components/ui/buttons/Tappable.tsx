import { Pressable } from 'react-native';
import { touchArea } from './touchArea';
import type { TouchableProps } from './Touchable';

/** A pressable area that, unlike `Touchable`, does not throttle presses. */
export function Tappable({ slop, ...rest }: TouchableProps) {
  return <Pressable role="button" {...touchArea(rest.style, slop)} {...rest} />;
}
