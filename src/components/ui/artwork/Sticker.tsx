import { Image } from 'expo-image';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { motion } from '~/common/transitions';
import { Text } from '../text/Text';
import { LottieView } from './LottieView';
import { StickersByKey } from './StickersByKey';

interface Props {
  sticker: string;
  /** Shown for a sticker that this version of the app doesn't have. */
  text?: string;
  autoplay?: boolean;
  /** Without a size it fills its parent. */
  style?: StyleProp<ViewStyle>;
}

export const Sticker = ({ sticker, text, autoplay = true, style }: Props) => {
  // The key comes from another user, and may be "constructor".
  const isKnown = Object.hasOwn(StickersByKey, sticker);
  return (
    <View style={[styles.box, style]}>
      {isKnown ? (
        <Drawing key={sticker} sticker={sticker} autoplay={autoplay} />
      ) : (
        <Text>({text ?? sticker})</Text>
      )}
    </View>
  );
};

/** Shows the still image until the Lottie player has loaded, and whenever animation is off. */
const Drawing = observer(({ sticker, autoplay }: { sticker: string; autoplay: boolean }) => {
  const { source, still } = StickersByKey[sticker]!;
  const [isPlaying, setPlaying] = useState(false);
  const moves = autoplay && !motion.isReduced;
  return (
    <>
      {!(moves && isPlaying) && (
        <Image
          source={still() as number}
          contentFit="contain"
          accessibilityLabel=""
          style={StyleSheet.absoluteFill}
        />
      )}
      {moves && (
        <LottieView
          source={source()}
          autoPlay
          loop
          style={StyleSheet.absoluteFill}
          onAnimationLoaded={() => setPlaying(true)}
        />
      )}
    </>
  );
});

const styles = StyleSheet.create({
  box: { width: '100%', height: '100%', alignItems: 'center', justifyContent: 'center' },
});
