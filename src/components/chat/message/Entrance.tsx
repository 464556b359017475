/*
 * Animates a message's row when the message carries an animation name. Entrance decides whether
 * the row needs an animated wrapper at all, and Moving runs a progress value from 0 to 1 and maps
 * it to a style. On completion the name is cleared on the message itself, so the animation doesn't
 * replay when the row is mounted again.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffectEvent, useLayoutEffect, useMemo, useState } from 'react';
import { Animated, Platform } from 'react-native';
import {
  animationFor,
  motion,
  TransitionConfig,
  type TransitionTypes,
  transitionStyle,
} from '~/common/transitions';
import { scale } from '~/components/ui';
import type { ChannelMessage } from '~/stores/channels';

const ENTER = 150;
const SHAKE = 600;

/** A sideways shake; with reduced motion, a blink. */
function shaking(progress: Animated.Value) {
  const inputRange = [0, 0.2, 0.4, 0.6, 0.8, 1];
  if (motion.isReduced)
    return { opacity: progress.interpolate({ inputRange, outputRange: [1, 0.4, 1, 0.4, 1, 1] }) };
  // Progress 0.2 gives -by and 0.4 gives by, while 0 and 1 both give 0, so the row starts and ends
  // in its place.
  const by = scale(8);
  const translateX = progress.interpolate({ inputRange, outputRange: [0, -by, by, -by, by, 0] });
  return { transform: [{ translateX }] };
}

/** Plays a message's animation once: the entrance of a new one, or the shake after a jump to it. */
export const Entrance = observer(
  ({ message, children }: { message: ChannelMessage; children: ReactNode }) => {
    const { animation: name } = message;
    // Remembers the message that has animated in this row. It outlasts the name, so the wrapper
    // stays when the animation ends and the children aren't remounted.
    const [moved, setMoved] = useState(name && message);
    if (name && moved !== message) setMoved(message);
    // Most rows never animate, and an animated view costs more than the rest of the row.
    if (moved !== message) return children;
    return (
      <Moving name={name} onEnd={() => (message.animation = null)}>
        {children}
      </Moving>
    );
  },
);

interface MovingProps {
  name: ChannelMessage['animation'];
  onEnd: () => void;
  children: ReactNode;
}

function Moving({ name, onEnd, children }: MovingProps) {
  const [progress] = useState(() => new Animated.Value(1));
  const end = useEffectEvent(onEnd);
  const style = useMemo(() => {
    if (!name) return undefined;
    if (name === 'shake') return shaking(progress);
    return transitionStyle(animationFor(new TransitionConfig(name as TransitionTypes, ENTER)), progress);
  }, [name, progress]);

  useLayoutEffect(() => {
    if (!name) return undefined;
    // A layout effect runs before painting, so the row doesn't flash in its final state first.
    progress.setValue(0);
    const movement = Animated.timing(progress, {
      toValue: 1,
      duration: name === 'shake' ? SHAKE : ENTER,
      useNativeDriver: Platform.OS !== 'web',
      isInteraction: false,
    });
    // A movement stopped by the cleanup reports finished as false and leaves the name on the
    // message.
    movement.start(({ finished }) => finished && end());
    return () => movement.stop();
  }, [name, progress]);

  return <Animated.View style={style}>{children}</Animated.View>;
}
