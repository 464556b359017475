import type { BottomSheetBackdropProps } from '@gorhom/bottom-sheet';
import { StyleSheet } from 'react-native';
import Animated, { Extrapolation, interpolate, useAnimatedStyle } from 'react-native-reanimated';
import { CloseArea } from '../dialogs/CloseArea';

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
      <CloseArea onPress={onPress} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({ ground: { backgroundColor: 'rgba(70, 55, 0, 0.8)' } });
