/*
 * Draws a pressable chip whose look follows from `isOn` alone: the same flag sets the
 * accessibility state through `selectedState`, the ground and the colours of icon and label. It
 * keeps no state, so a press changes nothing until the owner passes new props.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import { scale } from '~/common/scaling';
import { SvgIcon } from '../artwork';
import { Text } from '../text/Text';
import { selectedState } from '../buttons/selectedState';
import { Touchable } from '../buttons/Touchable';

interface Props {
  /** With the chosen value once there is one: "Sports · 3". */
  label: string;
  /**
   * Off when unset, which gives a white chip with a blue icon and black text.
   */
  isOn?: boolean;
  icon?: IconName;
  /** A small picture before the label. */
  picture?: ReactNode;
  onPress: () => void;
}

/** One filter above a list. */
export const FilterChip = ({ label, isOn = false, icon, picture, onPress }: Props) => (
  <Touchable {...selectedState(isOn)} onPress={onPress} style={[styles.chip, isOn && styles.on]}>
    {picture}
    <SvgIcon name={icon} size={12} color={isOn ? Colors.WHITE : Colors.BLUE} />
    <Text size={12.5} color={isOn ? Colors.WHITE : Colors.BLACK} numberOfLines={1}>
      {label}
    </Text>
  </Touchable>
);

/**
 * `on` changes colours only. The border keeps its width and takes the colour of the ground, so a
 * chip doesn't change size, and its neighbours don't move, when it is switched.
 */
const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(5),
    minHeight: scale(32),
    borderRadius: scale(24),
    borderWidth: scale(1),
    borderColor: Colors.LIGHTGRAY,
    paddingHorizontal: scale(12),
    backgroundColor: Colors.WHITE,
  },
  on: { backgroundColor: Colors.BLUE, borderColor: Colors.BLUE },
});
