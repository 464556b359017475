import type { StyleProp, ViewStyle } from 'react-native';

export interface LottieViewProps {
  /** One of `Animations`, or a sticker's animation file. */
  source: number | string;
  autoPlay?: boolean;
  loop?: boolean;
  style?: StyleProp<ViewStyle>;
  /** Called once the first frame has rendered. */
  onAnimationLoaded?: () => void;
  onAnimationFinish?: () => void;
}
