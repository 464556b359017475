import { RoutePattern } from './RoutePattern';
import { ComponentType, type NavigableClass, NavigationPushTypes, type TabName } from './types';

type Loader = () => Promise<{ default: NavigableClass }>;

export interface RouteOptions {
  pushType?: number;
  /** The tab that becomes active with this screen. */
  tabBarItem?: TabName;
  /** The overlay survives a push that replaces down to the root. */
  isRoot?: boolean;
  isModal?: boolean;
  componentType?: number;
  /** Screen routes with one key share one screen. */
  key?: string;
  /**
   * The page needs nothing but its URL: no posted data, no callback, no page beneath it. The address bar
   * shows it, and a reload or a link opens it. Anyone can send such a link, so opening the page must not
   * change anything.
   */
  addressable?: boolean;
}

/** One row of the route table. */
export class Route {
  readonly pattern: string;
  readonly parser: RoutePattern;
  readonly componentConstructor: Loader;
  readonly pushType: number;
  readonly tabBarItem?: TabName;
  readonly isRoot: boolean;
  readonly isModal: boolean;
  readonly componentType: number;
  readonly key: string;
  readonly addressable: boolean;
  Component?: NavigableClass;

  constructor(pattern: string, componentConstructor: Loader, options: RouteOptions = {}) {
    this.pattern = pattern;
    this.parser = new RoutePattern(pattern);
    this.componentConstructor = componentConstructor;
    this.pushType = options.pushType || NavigationPushTypes.REPLACE_ALL;
    this.tabBarItem = options.tabBarItem;
    this.isRoot = options.isRoot ?? false;
    this.isModal = options.isModal ?? false;
    this.componentType = options.componentType || ComponentType.Overlay;
    this.key = options.key || pattern;
    this.addressable = options.addressable ?? false;
  }

  async importComponent(): Promise<NavigableClass> {
    this.Component = (await this.componentConstructor()).default;
    return this.Component;
  }

  match(path: string): Record<string, string> | null {
    return this.parser.match(path);
  }
}
