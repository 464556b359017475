/*
 * Wraps its children in a fade that stays paused until a timer ends, so that neighbours can appear
 * one after another.
 */
import { type PropsWithChildren, useEffect, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { motion, TransitionConfig, TransitionTypes } from '~/common/transitions';
import { Transition } from '~/components/base/Transition';

const fade = new TransitionConfig(TransitionTypes.FADE_IN);

/** Fades in after `delay` milliseconds. The children are mounted, and load, at once. */
export function FadeIn({
  delay,
  style,
  children,
}: PropsWithChildren<{ delay: number; style?: StyleProp<ViewStyle> }>) {
  // With reduced motion it starts unpaused, whatever the delay.
  const [isWaiting, setWaiting] = useState(!motion.isReduced);
  useEffect(() => {
    const timer = setTimeout(() => setWaiting(false), delay);
    // Stops the timer on unmounting, or when a new delay replaces it.
    return () => clearTimeout(timer);
  }, [delay]);
  return (
    <Transition enter={fade} paused={isWaiting} style={style}>
      {children}
    </Transition>
  );
}
