import type { BottomSheetBackdropProps } from '@gorhom/bottom-sheet';
import { Pressable, StyleSheet } from 'react-native';
import Animated, { Extrapolation, interpolate, useAnimatedStyle } from 'react-native-reanimated';
import i18n from '~/common/i18n';

/** Darkens the page as the sheet rises. Pressing it closes the sheet, by keyboard too. */
export function Backdrop({
  animatedIndex,
  style,
  onPress,
}: BottomSheetBackdropProps & { onPress: () => void }) {
  const fading = useAnimatedStyle(() => ({
    opacity: interpolate(animatedIndex.value, [-1, 0], [0, 1], Extrapolation.CLAMP),
  }));
  return (
    <Animated.View style={[style, styles.ground, fading]}>
      <Pressable role="button" aria-label={i18n.s('common:close')} style={styles.area} onPress={onPress} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  ground: { backgroundColor: 'rgba(70, 55, 0, 0.8)' },
  area: { flex: 1 },
});
