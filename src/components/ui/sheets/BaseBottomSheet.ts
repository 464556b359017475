import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { ComponentType } from '~/stores/navigation';
import { BaseNavigableComponent } from '../../base/BaseNavigableComponent';

/** The base class of bottom sheet overlays. It only fades, since the sheet animates itself. */
export class BaseBottomSheet<
  Data extends object = object,
  P extends object = object,
  V extends object = object,
> extends BaseNavigableComponent<Data, P, V> {
  override componentType: number = ComponentType.Overlay;
  readonly isSheet = true;
  override transitionIn = new TransitionConfig(TransitionTypes.FADE_IN);
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT, 100);
}
