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
 * A view that navigation can open: it builds the component, lets it accept or refuse, and a stack draws it.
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

  /** Counted, not random: two open components with one id would close each other. */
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

  /** Awaited before the component shows; `ComponentState.Purge` refuses. */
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

  /** Closes this overlay itself, never "the top one", which may be another by the time a reply is here. */
  readonly close = () => this.stores.services.navigation.pop(this.componentId);
}
