import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors, textColorOn } from '~/common/colors';
import { scale } from '~/common/scaling';
import { Text } from '../text/Text';

interface Props {
  size?: 'base' | 'sm';
  color?: keyof typeof GROUNDS;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** White text is unreadable on the palette's medium gray. */
const GROUNDS = { mediumgray: Colors.DARKGRAY, green: Colors.GREEN, yellow: Colors.YELLOW };

export function Tag({ size = 'base', color = 'mediumgray', style, children }: Props) {
  const ground = GROUNDS[color];
  return (
    <View style={[styles.pill, size === 'sm' && styles.small, { backgroundColor: ground }, style]}>
      <Text size={size === 'sm' ? 10 : 12} weight={700} color={textColorOn(ground)} align="center">
        {children}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    borderRadius: scale(24),
    paddingHorizontal: scale(12),
    paddingVertical: scale(4),
    alignItems: 'center',
  },
  small: { paddingHorizontal: scale(8), paddingVertical: scale(2) },
});
