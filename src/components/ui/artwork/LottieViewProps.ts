import type { StyleProp, ViewStyle } from 'react-native';

export interface LottieViewProps {
  /** One of `Animations` or a sticker's document. */
  source: number | string;
  autoPlay?: boolean;
  loop?: boolean;
  style?: StyleProp<ViewStyle>;
  /** The first frame stands. */
  onAnimationLoaded?: () => void;
  onAnimationFinish?: () => void;
}
