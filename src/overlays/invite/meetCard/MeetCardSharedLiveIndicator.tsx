/*
 * Draws a red dot and, unless motion is reduced, a second one over it that grows and fades in a
 * loop. The moving part is a separate component, so when motion becomes reduced it unmounts and
 * its effect's cleanup stops the loop.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Animated, Easing, Platform, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale } from '~/common/scaling';
import { motion } from '~/common/transitions';

/**
 * One beat, in milliseconds.
 */
const PULSE = 1400;

/** A pulsing dot for a meet in progress. */
export const MeetCardSharedLiveIndicator = observer(() => (
  <View style={styles.dot}>{!motion.isReduced && <Pulse />}</View>
));

function Pulse() {
  // State with an initialiser keeps one animated value across renders; a new one would restart the
  // effect.
  const [progress] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const beating = Animated.loop(
      Animated.timing(progress, {
        toValue: 1,
        duration: PULSE,
        easing: Easing.out(Easing.quad),
        useNativeDriver: Platform.OS !== 'web',
        // The loop never ends, so it must not block work that waits for interactions to finish.
        isInteraction: false,
      }),
    );
    beating.start();
    return () => beating.stop();
  }, [progress]);
  // Halfway, at 0.5, the wave has opacity 0.25 and 1.7 times the dot's size. It ends fully
  // transparent, so the jump back to the start does not show.
  const wave = {
    opacity: progress.interpolate({ inputRange: [0, 1], outputRange: [0.5, 0] }),
    transform: [{ scale: progress.interpolate({ inputRange: [0, 1], outputRange: [1, 2.4] }) }],
  };
  return <Animated.View style={[StyleSheet.absoluteFill, styles.wave, wave]} />;
}

const styles = StyleSheet.create({
  dot: { width: scale(8), height: scale(8), borderRadius: scale(4), backgroundColor: Colors.RED },
  wave: { borderRadius: scale(4), backgroundColor: Colors.RED },
});
