/*
 * Turns a navigable component into an overlay with its own fades; subclass field initialisers run
 * after those of the base class, so these values replace the inherited ones.
 */
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { ComponentType } from '~/stores/navigation';
import { BaseNavigableComponent } from './BaseNavigableComponent';

export class BaseOverlay<
  Data extends object = object,
  P extends object = object,
  V extends object = object,
> extends BaseNavigableComponent<Data, P, V> {
  override componentType: number = ComponentType.Overlay;
  override transitionIn = new TransitionConfig(TransitionTypes.FADE_IN_RIGHT, 200);
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT_LEFT, 250);
}
