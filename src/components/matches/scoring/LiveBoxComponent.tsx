/*
 * Shows a label beside a red dot from which four rings grow and fade in an endless loop. Each ring
 * has its own animated value, and one staggered animation drives them all, restarting itself until
 * unmount.
 */
import { useEffect, useState } from 'react';
import { Animated, Platform, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { motion } from '~/common/transitions';
import { Colors, scale, Text } from '~/components/ui';

const RINGS = 4;
const DOT = 6;

/** The "Live" badge, whose rings ripple outwards while it is mounted. */
export function LiveBoxComponent() {
  // Kept in state so that the values survive re-renders and the effect runs once per mount.
  const [pulses] = useState(() => Array.from({ length: RINGS }, () => new Animated.Value(0)));
  useEffect(() => {
    // With reduced motion the values stay at 0, so the rings rest at the size of the dot.
    if (motion.isReduced) return undefined;
    const useNativeDriver = Platform.OS !== 'web';
    // The rings start at 0, 250, 500 and 750 ms and run for 1000 ms each, so a round takes 1750
    // ms.
    const ripple = Animated.stagger(
      250,
      pulses.map((pulse) =>
        Animated.timing(pulse, { toValue: 1, duration: 1000, useNativeDriver, isInteraction: false }),
      ),
    );
    // Values are reset first, since a finished ring stays at 1 and would have nowhere to go.
    const run = () => {
      for (const pulse of pulses) pulse.setValue(0);
      ripple.start(({ finished }) => finished && run());
    };
    run();
    // Stopping reports `finished` as false, so `run` is not called again after unmount.
    return () => ripple.stop();
  }, [pulses]);

  return (
    <View style={styles.pill}>
      <Text size={12} weight={700} numberOfLines={1} style={styles.label}>
        {i18n.s('CompetitionMatchDetailOverlay:live_tracking')}
      </Text>
      <View style={styles.dot}>
        {pulses.map((pulse, index) => (
          <Animated.View
            key={index}
            style={[
              styles.dot,
              styles.ring,
              {
                opacity: pulse.interpolate({ inputRange: [0, 1], outputRange: [0.6, 0.08] }),
                transform: [{ scale: pulse.interpolate({ inputRange: [0, 1], outputRange: [1, 3] }) }],
              },
            ]}
          />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(9),
    minHeight: scale(28),
    paddingLeft: scale(9),
    paddingRight: scale(11),
    borderRadius: scale(14),
    backgroundColor: Colors.LIGHTRED,
  },
  label: { flexShrink: 1 },
  dot: { width: DOT, height: DOT, borderRadius: DOT / 2, backgroundColor: Colors.RED },
  ring: { position: 'absolute' },
});
