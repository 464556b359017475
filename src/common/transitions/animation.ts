import type { Animated } from 'react-native';
import { window } from '../scaling';
import { motion } from './motion';
import { EASINGS, type TransitionConfig } from './TransitionConfig';

/** A view's opacity and offset in points. */
interface Stance {
  opacity: number;
  translateX: number;
  translateY: number;
}

export interface TransitionAnimation {
  from: Stance;
  to: Stance;
  /** In milliseconds. */
  duration: number;
  easing: (progress: number) => number;
}

const AT_REST: Stance = { opacity: 1, translateX: 0, translateY: 0 };
/** How far a page moves while it fades. */
const SHORT_WAY = 100;
const REDUCED_DURATION = 100;

/**
 * "Down" and "Up" name the direction of movement; "Left" and "Right" the side where the view enters or exits.
 */
const AWAY = {
  In: { Down: [0, -1], Up: [0, 1], Left: [-1, 0], Right: [1, 0] },
  Out: { Down: [0, 1], Up: [0, -1], Left: [-1, 0], Right: [1, 0] },
} as const;
const NAME = /^(fade|slide)(In|Out)(Down|Up|Left|Right)?(Big|Full)?$/;

/** What to animate for a transition; with reduced motion every slide is a short fade. */
export function animationFor({ type, duration, easing }: TransitionConfig): TransitionAnimation {
  const [, kind, way, side, far] = NAME.exec(type) ?? [];
  if (!kind) return { from: AT_REST, to: AT_REST, duration, easing: EASINGS[easing] };
  const direction = way as keyof typeof AWAY;
  const isStill = motion.isReduced || !side;
  const [x, y] = isStill ? [0, 0] : AWAY[direction][side as keyof typeof AWAY.In];
  const isWholeWay = kind === 'slide' || far;
  const away: Stance = {
    opacity: kind === 'fade' || isStill ? 0 : 1,
    translateX: x * (isWholeWay ? window.width : SHORT_WAY),
    translateY: y * (isWholeWay ? window.height : SHORT_WAY),
  };
  return {
    ...(direction === 'In' ? { from: away, to: AT_REST } : { from: AT_REST, to: away }),
    duration: motion.isReduced ? Math.min(duration, REDUCED_DURATION) : duration,
    easing: EASINGS[easing],
  };
}

/** The style of an `Animated.View` while `progress` runs from 0 to 1. */
export function transitionStyle({ from, to }: TransitionAnimation, progress: Animated.Value) {
  const between = (name: keyof Stance) =>
    progress.interpolate({ inputRange: [0, 1], outputRange: [from[name], to[name]] });
  return {
    opacity: between('opacity'),
    transform: [{ translateX: between('translateX') }, { translateY: between('translateY') }],
  };
}
