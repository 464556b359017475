import { Easing } from 'react-native';
import { TransitionTypes } from './TransitionTypes';

export const EASINGS = {
  'ease-in-out-cubic': Easing.inOut(Easing.cubic),
  'ease-in-back': Easing.in(Easing.back()),
  'ease-out-back': Easing.out(Easing.back()),
} as const;
export type EasingName = keyof typeof EASINGS;

/** How a view enters or leaves. Navigation waits for the duration before it drops a view. */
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
