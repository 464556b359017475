import { observable, runInAction } from 'mobx';
import { AccessibilityInfo } from 'react-native';

class Motion {
  /** The person has asked the system for less movement: fades instead of slides, no confetti, stickers stand still. */
  @observable accessor isReduced = false;

  constructor() {
    const follow = (isReduced: boolean) => runInAction(() => (this.isReduced = isReduced));
    void AccessibilityInfo.isReduceMotionEnabled().then(follow);
    AccessibilityInfo.addEventListener('reduceMotionChanged', follow);
  }
}

export const motion = new Motion();
