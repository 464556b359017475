import { BaseNavigableComponent } from '~/components/base';
import { ComponentType } from '~/stores/navigation';

/** An overlay that is there at once, and at once gone. */
export class PlainBaseOverlay<
  Data extends object = object,
  P extends object = object,
  V extends object = object,
> extends BaseNavigableComponent<Data, P, V> {
  override componentType: number = ComponentType.Overlay;
}
