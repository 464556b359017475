/*
 * Plays a Lottie file with the native player, and pauses an autoplaying loop while `OnTopContext`
 * is false.
 */
import Player from 'lottie-react-native';
import { use, useEffect, useRef } from 'react';
import { OnTopContext } from '../../base/OnTopContext';
import type { LottieViewProps } from './LottieViewProps';

export function LottieView(props: LottieViewProps) {
  const player = useRef<Player>(null);
  // An omitted `loop` counts as looping. A one-shot animation isn't paused here, so it can run to
  // its finish callback.
  const isPaused = !use(OnTopContext) && Boolean(props.autoPlay) && props.loop !== false;
  useEffect(() => {
    if (!isPaused) return undefined;
    const { current } = player;
    current?.pause();
    // oxlint-disable-next-line react/exhaustive-deps -- null once the view has unmounted, which is what is wanted
    return () => player.current?.resume();
  }, [isPaused]);
  return <Player {...props} ref={player} source={props.source as string} />;
}
