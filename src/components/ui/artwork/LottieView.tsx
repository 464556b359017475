import Player from 'lottie-react-native';
import type { LottieViewProps } from './LottieViewProps';

export const LottieView = (props: LottieViewProps) => <Player {...props} source={props.source as string} />;
