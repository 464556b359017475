import { type PropsWithChildren, useEffect, useMemo, useState } from 'react';
import { Animated, Platform, type StyleProp, type ViewStyle } from 'react-native';
import { animationFor, type TransitionConfig, transitionStyle } from '~/common/transitions';

interface Props extends PropsWithChildren {
  enter: TransitionConfig;
  leave?: TransitionConfig;
  /** Starts the exit transition. The caller unmounts the view after its duration. */
  leaving?: boolean;
  /** Holds the view at the first frame of its transition. */
  paused?: boolean;
  /** The fraction of the transition that is skipped. */
  from?: number;
  style?: StyleProp<ViewStyle>;
}

/** Plays the enter transition on mount, and the exit transition when `leaving` is set. */
export function Transition({
  enter,
  leave = enter,
  leaving = false,
  paused = false,
  from = 0,
  style,
  children,
}: Props) {
  const [progress] = useState(() => new Animated.Value(from));
  const config = leaving ? leave : enter;
  const animation = useMemo(() => animationFor(config), [config]);

  useEffect(() => {
    progress.setValue(from);
    if (paused) return undefined;
    const running = Animated.timing(progress, {
      toValue: 1,
      duration: config.type ? animation.duration : 0,
      easing: animation.easing,
      useNativeDriver: Platform.OS !== 'web',
      // Work deferred until interactions finish must not wait for endless animations.
      isInteraction: false,
    });
    running.start();
    return () => running.stop();
  }, [animation, config, from, paused, progress]);

  return <Animated.View style={[style, transitionStyle(animation, progress)]}>{children}</Animated.View>;
}
