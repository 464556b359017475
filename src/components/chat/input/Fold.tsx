import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet } from 'react-native';
import { motion } from '~/common/transitions';

const MOVE = 150;

interface Props {
  height: number;
  /** While dragged, the height follows the finger without animating. */
  isDragged: boolean;
  children: ReactNode;
}

/** An area at the bottom of the page whose height is animated. */
export function Fold({ height, isDragged, children }: Props) {
  const [shown] = useState(() => new Animated.Value(height));
  useEffect(() => {
    const movement = Animated.timing(shown, {
      toValue: height,
      duration: motion.isReduced || isDragged ? 0 : MOVE,
      easing: Easing.inOut(Easing.cubic),
      useNativeDriver: false,
      isInteraction: false,
    });
    movement.start();
    return () => movement.stop();
  }, [height, isDragged, shown]);
  return <Animated.View style={[styles.fold, { height: shown }]}>{children}</Animated.View>;
}

const styles = StyleSheet.create({ fold: { overflow: 'hidden' } });
