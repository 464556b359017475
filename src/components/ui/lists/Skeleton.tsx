/*
 * Draws grey shapes and lets a band of light pass over them while content loads. `Skeleton` is the
 * container: it clips the light, reports itself as a progress bar and decides whether the
 * animation is mounted at all. `Bone` and `RowSkeleton` are the still shapes to put inside. Every
 * mounted light runs its own loop, which ends when the light unmounts.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { observer } from 'mobx-react-lite';
import { type ReactNode, use, useEffect, useState } from 'react';
import { Animated, Easing, Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, window } from '~/common/scaling';
import { motion } from '~/common/transitions';
import { OnTopContext } from '../../base/OnTopContext';

/**
 * The time in milliseconds for one pass across the width of the window.
 */
const PASSING = 1200;
/**
 * The ends are transparent white, so the band fades out on both sides without a visible edge.
 */
const LIGHT = ['rgba(255, 255, 255, 0)', 'rgba(255, 255, 255, 0.7)', 'rgba(255, 255, 255, 0)'] as const;

function PassingLight() {
  // The initializer runs once, so the same value survives re-renders and the animation does not
  // jump back to its start.
  const [progress] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const passing = Animated.loop(
      Animated.timing(progress, {
        toValue: 1,
        duration: PASSING,
        easing: Easing.linear,
        useNativeDriver: Platform.OS !== 'web',
        // The loop never ends, so it must not block work that waits for interactions to finish.
        isInteraction: false,
      }),
    );
    passing.start();
    // `Skeleton` unmounts the light when its page is covered or motion is reduced, so this is also
    // what makes the animation rest.
    return () => passing.stop();
  }, [progress]);
  // In a window 400 points wide the light moves from -400 through 0 at half time to 400. Measuring
  // by the window rather than the placeholder gives the light the same speed in small and large
  // placeholders.
  const translateX = progress.interpolate({ inputRange: [0, 1], outputRange: [-window.width, window.width] });
  return (
    <Animated.View style={[styles.light, { transform: [{ translateX }] }]}>
      <LinearGradient colors={LIGHT} start={{ x: 0, y: 0 }} end={{ x: 1, y: 0 }} style={styles.beam} />
    </Animated.View>
  );
}

/** A loading placeholder with a shimmer animation, which rests while another page covers it. */
export const Skeleton = observer(
  ({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) => {
    // The light is rendered only on the topmost page and without reduced motion; the shapes and
    // the label remain in either case.
    const isOnTop = use(OnTopContext);
    return (
      <View role="progressbar" aria-label={i18n.s('kit:loading')} style={[styles.ground, style]}>
        {children}
        {isOnTop && !motion.isReduced && <PassingLight />}
      </View>
    );
  },
);

/**
 * Sizes are scaled inside `Bone`, so callers pass them unscaled. With the default radius, 40 by 40
 * becomes a circle of radius 20, and a height of 13 gives a bar with round ends of radius 6.5.
 */
interface BoneProps {
  width: number;
  height: number;
  /** Defaults to half the height. */
  radius?: number;
  style?: StyleProp<ViewStyle>;
}

/** A grey placeholder for text or a picture, in design units. */
export const Bone = ({ width, height, radius = height / 2, style }: BoneProps) => (
  <View
    style={[styles.bone, { width: scale(width), height: scale(height), borderRadius: scale(radius) }, style]}
  />
);

/** The skeleton of a player, club or meet row. */
export const RowSkeleton = ({ width = 150 }: { width?: number }) => (
  <View style={styles.row}>
    <Bone width={40} height={40} />
    <View style={styles.lines}>
      <Bone width={width} height={13} />
      <Bone width={110} height={9} />
    </View>
  </View>
);

/**
 * Without the clipping on `ground`, the light would sweep over whatever lies beside the
 * placeholder. `light` covers the shapes but lets touches through. The margins of `beam` leave it
 * the middle half: from 75 to 225 in a placeholder 300 wide.
 */
const styles = StyleSheet.create({
  ground: { overflow: 'hidden' },
  light: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  beam: { flex: 1, marginHorizontal: '25%' },
  bone: { backgroundColor: Colors.WHITEGRAY },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    paddingHorizontal: scale(16),
    paddingVertical: scale(10),
  },
  lines: { gap: scale(7) },
});
