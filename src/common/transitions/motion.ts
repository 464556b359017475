import { observable, runInAction } from 'mobx';
import { AccessibilityInfo } from 'react-native';

class Motion {
  /** The system's reduced motion setting: fades replace slides, and confetti and stickers don't animate. */
  @observable accessor isReduced = false;

  constructor() {
    const follow = (isReduced: boolean) => runInAction(() => (this.isReduced = isReduced));
    void AccessibilityInfo.isReduceMotionEnabled().then(follow);
    AccessibilityInfo.addEventListener('reduceMotionChanged', follow);
  }
}

export const motion = new Motion();
