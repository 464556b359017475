/*
 * Marks a navigable component as an overlay through its component type, and leaves everything else
 * to the base class.
 */
import { BaseNavigableComponent } from '~/components/base';
import { ComponentType } from '~/stores/navigation';

/** An overlay without enter or exit transitions. */
export class PlainBaseOverlay<
  Data extends object = object,
  P extends object = object,
  V extends object = object,
> extends BaseNavigableComponent<Data, P, V> {
  override componentType: number = ComponentType.Overlay;
}
