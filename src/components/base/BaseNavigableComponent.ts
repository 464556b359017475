import { observable } from 'mobx';
import { Colors } from '~/common/colors';
import {
  ComponentState,
  ComponentType,
  type NavigableComponent,
  type RouteRecord,
} from '~/stores/navigation';
import { BaseComponent } from './BaseComponent';

const noRoute: RouteRecord = { key: '', uri: '', data: {}, isRoot: false, isModal: false };

const tabOf = ({ data }: RouteRecord) => (data as { tab?: string | number }).tab?.toString();

/**
 * A view that navigation can open. Navigation constructs it, lets it accept or reject the route, and a stack
 * renders it.
 *
 * `Data` is the type of `route.data`: the path parameters, which are strings, and whatever callers post.
 */
export class BaseNavigableComponent<
  Data extends object = object,
  P extends object = object,
  V extends object = object,
>
  extends BaseComponent<P, V>
  implements NavigableComponent
{
  private static count = 0;

  /** Sequential, not random: two open components with the same id would close each other. */
  readonly componentId = ++BaseNavigableComponent.count;
  componentType: number = ComponentType.Component;
  statusBarColor: string = Colors.WHITE;
  @observable accessor componentState: number = ComponentState.New;
  /** The tab that the route or the user chose; see `PageTabs`. */
  @observable accessor selectedTab: string | undefined = undefined;
  route: RouteRecord<Data>;

  constructor(props: P = {} as P, route = noRoute as RouteRecord<Data>) {
    super(props);
    this.route = route;
    this.selectedTab = tabOf(route);
  }

  /** Awaited before the component is shown; `ComponentState.Purge` cancels the navigation. */
  async onNavigate(route?: RouteRecord<Data>): Promise<number | void> {
    if (route) this.onUpdateRoute(route);
    return ComponentState.Ready;
  }

  onUpdateRoute(route: RouteRecord<Data>): void {
    this.route = route;
    this.selectedTab = tabOf(route) ?? this.selectedTab;
  }

  override async init(): Promise<void> {
    await this.onActive();
  }

  onResume(): Promise<void> {
    return this.onActive();
  }

  /** Closes this overlay by id, since the top overlay may have changed by the time a response arrives. */
  readonly close = () => this.stores.services.navigation.pop(this.componentId);
}
