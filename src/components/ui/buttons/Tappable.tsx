import { Pressable } from 'react-native';
import { touchArea } from './touchArea';
import type { TouchableProps } from './Touchable';

/** A pressable area that takes every tap, however fast they come. */
export function Tappable({ slop, ...rest }: TouchableProps) {
  return <Pressable role="button" {...touchArea(rest.style, slop)} {...rest} />;
}
