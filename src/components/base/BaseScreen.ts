import { observable } from 'mobx';
import { ComponentType } from '~/stores/navigation';
import { BaseNavigableComponent } from './BaseNavigableComponent';

/** A tab screen. It is built once and kept; it loads when it becomes active. */
export class BaseScreen<
  Data extends object = object,
  P extends object = object,
  V extends object = object,
> extends BaseNavigableComponent<Data, P, V> {
  override componentType: number = ComponentType.Screen;
  @observable accessor isActive = false;

  override async init(): Promise<void> {}
}
