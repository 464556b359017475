import { observable } from 'mobx';
import { ComponentType } from '~/stores/navigation';
import { BaseNavigableComponent } from './BaseNavigableComponent';

/** A tab screen. It is built once and kept; it loads when it becomes active. */
export class BaseScreen<P extends object = object, V extends object = object> extends BaseNavigableComponent<
  P,
  V
> {
  override componentType: number = ComponentType.Screen;
  @observable accessor isActive = false;

  override async init(): Promise<void> {}
}
