import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet } from 'react-native';
import { motion } from '~/common/transitions';

const MOVE = 150;

/** A place at the foot of the page that opens and closes. */
export function Fold({ height, children }: { height: number; children: ReactNode }) {
  const [shown] = useState(() => new Animated.Value(height));
  useEffect(() => {
    const movement = Animated.timing(shown, {
      toValue: height,
      duration: motion.isReduced ? 0 : MOVE,
      easing: Easing.inOut(Easing.cubic),
      useNativeDriver: false,
      isInteraction: false,
    });
    movement.start();
    return () => movement.stop();
  }, [height, shown]);
  return <Animated.View style={[styles.fold, { height: shown }]}>{children}</Animated.View>;
}

const styles = StyleSheet.create({ fold: { overflow: 'hidden' } });
