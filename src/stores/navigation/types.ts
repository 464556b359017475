import type { ReactNode } from 'react';
import type { TransitionConfig } from '~/common/transitions';

/** Adds a reverse mapping from value to name. If two names share a value, the later one wins. */
function named<const T extends Record<string, number>>(table: T): T & Record<number, string> {
  return Object.assign(
    Object.fromEntries(Object.entries(table).map(([name, value]) => [value, name])),
    table,
  );
}

/** What happens to the overlays that are open when another one enters. */
export const NavigationPushTypes = named({ REPLACE_ALL: -3, REPLACE_TO_ROOT: -2, REPLACE: -1, ADDITION: 1 });

export const ComponentState = named({ New: -2, Purge: -1, Ready: 0, TransitionIn: 1, TransitionOut: -1 });

export const ComponentType = named({ Component: 0, Screen: 1, Overlay: 2 });

export type TabName = 'home' | 'discover' | 'community' | 'stats' | 'inbox';

/** What a component was opened with. It may rewrite its own `uri` and `data` afterwards. */
export interface RouteRecord<Data extends object = object> {
  key: string;
  uri: string;
  /** Path parameters (as strings), then query values, then the data that the caller posted. */
  data: Data;
  /** Returns a result to the caller that opened the component. */
  callback?: (...results: any[]) => void;
  isRoot: boolean;
  isModal: boolean;
}

/** A screen or overlay. It is constructed outside the view tree, and rendered by its stack. */
export interface NavigableComponent {
  readonly componentId: number;
  componentType: number;
  componentState: number;
  componentName: string;
  statusBarColor: string;
  transitionIn: TransitionConfig;
  transitionOut: TransitionConfig;
  route: RouteRecord;
  /** The selected tab of a tabbed page. It is part of the browser's URL. */
  selectedTab?: string;
  /** The page beneath stays in view, also below a second sheet. */
  isSheet?: boolean;
  onNavigate(route?: RouteRecord): Promise<number | void> | number | void;
  onActive(): Promise<void> | void;
  onResume(): Promise<void> | void;
  componentDidMount(): Promise<void>;
  componentWillUnmount(): void;
  render(): ReactNode;
}

/** Each page declares its own route data, so the class accepts any record. */
export type NavigableClass = new (props: any, route: RouteRecord<any>) => NavigableComponent;
