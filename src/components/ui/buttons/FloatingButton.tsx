/*
 * Pins an IconButton to the lower right by absolute position. Callers can replace the icon's size
 * and colour, and their `style` is merged last, so it wins over the one here.
 */
import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { Colors } from '~/common/colors';
import { safeBottomSpace, scale } from '~/common/scaling';
import { IconButton } from './IconButton';

/** The round button over the lower right corner of a page. */
export const FloatingButton = ({ style, ...rest }: ComponentProps<typeof IconButton>) => (
  <IconButton size={24} color={Colors.WHITE} {...rest} style={[styles.button, style]} />
);

/**
 * The radius is half the side, 28 of 56, which makes a circle.
 */
const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    right: scale(16),
    bottom: safeBottomSpace + scale(12),
    width: scale(56),
    height: scale(56),
    borderRadius: scale(28),
    backgroundColor: Colors.BLUE,
    boxShadow: `0 ${scale(8)}px ${scale(20)}px ${scale(-4)}px rgba(51, 54, 253, 0.5)`,
  },
});
