import { Easing } from 'react-native';
import { TransitionTypes } from './TransitionTypes';

export const EASINGS = {
  'ease-in-out-cubic': Easing.inOut(Easing.cubic),
  'ease-in-back': Easing.in(Easing.back()),
  'ease-out-back': Easing.out(Easing.back()),
} as const;
export type EasingName = keyof typeof EASINGS;

/** A view's enter or exit transition. Navigation waits for its duration before unmounting the view. */
export class TransitionConfig {
  readonly type: TransitionTypes;
  /** In milliseconds. */
  readonly duration: number;
  readonly easing: EasingName;

  constructor(
    type: TransitionTypes = TransitionTypes.NONE,
    duration = 200,
    easing: EasingName = 'ease-in-out-cubic',
  ) {
    this.type = type;
    this.duration = duration;
    this.easing = easing;
  }
}
