import type { AnimationItem } from 'lottie-web';
import { type ElementRef, use, useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import { OnTopContext } from '../../base/OnTopContext';
import type { LottieViewProps } from './LottieViewProps';

const documents = new Map<string, Promise<object>>();

/** The files are in the native player's format: a zip with one animation and its manifest. */
async function unpack(address: string): Promise<object> {
  const [{ strFromU8, unzipSync }, reply] = await Promise.all([import('fflate'), fetch(address)]);
  const files = unzipSync(new Uint8Array(await reply.arrayBuffer()), {
    filter: ({ name }) => name.startsWith('animations/'),
  });
  return JSON.parse(strFromU8(Object.values(files)[0]!));
}

function load(address: string): Promise<object> {
  let document = documents.get(address);
  if (!document) {
    document = unpack(address);
    documents.set(address, document);
    // Evict the failure, so that the next view retries.
    document.catch(() => documents.delete(address));
  }
  return document;
}

/**
 * Uses the light player. The native package's web player is fifteen times larger, and fetches its engine from
 * a public server.
 */
export function LottieView({
  source,
  autoPlay = false,
  loop = true,
  style,
  onAnimationLoaded,
  onAnimationFinish,
}: LottieViewProps) {
  const box = useRef<ElementRef<typeof View>>(null);
  const [playing, setPlaying] = useState<AnimationItem>();
  const isOnTop = use(OnTopContext);
  const loaded = useEffectEvent(() => onAnimationLoaded?.());
  const finished = useEffectEvent(() => onAnimationFinish?.());

  useEffect(() => {
    let animation: AnimationItem | undefined;
    let isGone = false;
    const show = async () => {
      const [{ default: player }, animationData] = await Promise.all([
        import('lottie-web/build/player/lottie_light'),
        load(source as string),
      ]);
      if (isGone) return;
      const container = box.current as unknown as Element;
      animation = player.loadAnimation({
        container,
        renderer: 'svg',
        loop,
        autoplay: autoPlay,
        animationData,
      });
      animation.addEventListener('complete', () => finished());
      // Renders the animation's own frames only, not one for each refresh of the screen.
      animation.setSubframe(false);
      if (loop && autoPlay) setPlaying(animation);
      loaded();
    };
    // The animation is decorative, so a failure is ignored.
    show().catch(() => {});
    return () => {
      isGone = true;
      setPlaying(undefined);
      animation?.destroy();
    };
  }, [source, loop, autoPlay]);

  // A loop costs CPU for as long as it runs, so it runs only while it can be seen.
  useEffect(() => {
    if (!playing) return undefined;
    if (!isOnTop) return playing.pause();
    const observer = new IntersectionObserver((entries) =>
      entries.at(-1)!.isIntersecting ? playing.play() : playing.pause(),
    );
    observer.observe(box.current as unknown as Element);
    return () => observer.disconnect();
  }, [playing, isOnTop]);

  return <View ref={box} style={style} aria-hidden />;
}
