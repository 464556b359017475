import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { motion } from '~/common/transitions';
import { Animations } from './images';
import { LottieView } from './LottieView';

/**
 * One second of confetti, thrown up from the bottom edge of its parent. Touches pass through it, and it is left out
 * with reduced motion.
 */
export const Celebration = observer(({ onFinish }: { onFinish: () => void }) =>
  motion.isReduced ? null : (
    <View testID="celebration" aria-hidden style={styles.area}>
      <LottieView
        source={Animations.confetti}
        autoPlay
        loop={false}
        style={StyleSheet.absoluteFill}
        onAnimationFinish={onFinish}
      />
    </View>
  ),
);

const styles = StyleSheet.create({
  area: { position: 'absolute', left: 0, right: 0, bottom: 0, aspectRatio: 1, pointerEvents: 'none' },
});
