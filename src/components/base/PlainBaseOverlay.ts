import { BaseNavigableComponent } from '~/components/base';
import { ComponentType } from '~/stores/navigation';

/** An overlay that is there at once, and at once gone. */
export class PlainBaseOverlay<P extends object = object> extends BaseNavigableComponent<P> {
  override componentType: number = ComponentType.Overlay;
}
