import { observable } from 'mobx';
import { Animated, PanResponder } from 'react-native';
import { verticalScale } from '~/common/scaling';
import { motion } from '~/common/transitions';

export type PanelState = 'resting' | 'raised' | 'closed';

/** The distance of the info panel from the top of the card, in design units. */
export const PANEL_TOP = { resting: 290, raised: 50 };
const RISE = verticalScale(PANEL_TOP.resting - PANEL_TOP.raised);

/** The state after a drag by `distance` design units, positive downwards. */
export function stateAfterDrag(isRaised: boolean, hasPhotos: boolean, distance: number): PanelState {
  if (isRaised) return distance >= 340 ? 'closed' : distance > 100 ? 'resting' : 'raised';
  if (distance > 100) return 'closed';
  return hasPhotos && distance < -50 ? 'raised' : 'resting';
}

/** Moves the coach card with the finger. A drag upwards raises the info panel; one downwards lowers it, then the card. */
export class CoachCardDrag {
  @observable accessor isRaised = false;
  /** Browsers end a mouse drag with a click on whatever moved along under the pointer. */
  @observable accessor isDragging = false;

  /** Zero at rest; negative as the panel rises, positive as the whole card sinks. */
  private readonly position = new Animated.Value(0);
  readonly cardOffset = this.position.interpolate({
    inputRange: [0, 1],
    outputRange: [0, 1],
    extrapolateLeft: 'clamp',
  });
  readonly panelOffset = this.position.interpolate({
    inputRange: [-RISE, 0],
    outputRange: [0, RISE],
    extrapolate: 'clamp',
  });

  readonly handlers = PanResponder.create({
    onMoveShouldSetPanResponderCapture: (_, { dx, dy }) => Math.abs(dy) > 3 && Math.abs(dy) > Math.abs(dx),
    onPanResponderTerminationRequest: () => false,
    onPanResponderGrant: () => (this.isDragging = true),
    onPanResponderMove: (_, { dy }) => this.position.setValue((this.isRaised ? -RISE : 0) + dy),
    onPanResponderRelease: (_, { dy }) => this.release(dy / verticalScale(1)),
    onPanResponderTerminate: () => this.release(0),
  }).panHandlers;

  private readonly card: { hasPhotos(): boolean; close(): unknown };

  constructor(card: CoachCardDrag['card']) {
    this.card = card;
  }

  setRaised(isRaised: boolean): void {
    this.isRaised = isRaised;
    const duration = motion.isReduced ? 0 : 210;
    Animated.timing(this.position, {
      toValue: isRaised ? -RISE : 0,
      duration,
      useNativeDriver: false,
    }).start();
  }

  private release(distance: number): void {
    setTimeout(() => (this.isDragging = false));
    const state = stateAfterDrag(this.isRaised, this.card.hasPhotos(), distance);
    if (state === 'closed') this.card.close();
    else this.setRaised(state === 'raised');
  }
}
