import type { AnimationItem } from 'lottie-web';
import { type ElementRef, useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';
import type { LottieViewProps } from './LottieViewProps';

const documents = new Map<string, Promise<object>>();

/** The files are packed as phones want them: a zip that holds one document beside its manifest. */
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
    // The next view tries again.
    document.catch(() => documents.delete(address));
  }
  return document;
}

/**
 * Draws with the light player. The one that comes with the phones' package weighs fifteen times as much and fetches its
 * engine from a public server.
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
      loaded();
    };
    // Without it the page lacks a movement and nothing else.
    show().catch(() => {});
    return () => {
      isGone = true;
      animation?.destroy();
    };
  }, [source, loop, autoPlay]);

  return <View ref={box} style={style} aria-hidden />;
}
