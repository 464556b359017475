import { type PropsWithChildren, useEffect, useMemo, useState } from 'react';
import { Animated, Platform, type StyleProp, type ViewStyle } from 'react-native';
import { animationFor, type TransitionConfig, transitionStyle } from '~/common/transitions';

interface Props extends PropsWithChildren {
  enter: TransitionConfig;
  leave?: TransitionConfig;
  /** Starts the leave transition; whoever sets it takes the view away when the time has passed. */
  leaving?: boolean;
  /** Holds the view at the first frame of its transition. */
  paused?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Plays how a view enters when it mounts, and how it leaves when it is told to. */
export function Transition({
  enter,
  leave = enter,
  leaving = false,
  paused = false,
  style,
  children,
}: Props) {
  const [progress] = useState(() => new Animated.Value(0));
  const config = leaving ? leave : enter;
  const animation = useMemo(() => animationFor(config), [config]);

  useEffect(() => {
    progress.setValue(0);
    if (paused) return undefined;
    const running = Animated.timing(progress, {
      toValue: 1,
      duration: config.type ? animation.duration : 0,
      easing: animation.easing,
      useNativeDriver: Platform.OS !== 'web',
      // Loads that wait for the movement to end must not wait for views that never stop moving.
      isInteraction: false,
    });
    running.start();
    return () => running.stop();
  }, [animation, config, paused, progress]);

  return <Animated.View style={[style, transitionStyle(animation, progress)]}>{children}</Animated.View>;
}
