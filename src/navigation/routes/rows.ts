import { ComponentType, NavigationPushTypes, Route, type RouteOptions } from '~/stores/navigation';

type Loader = ConstructorParameters<typeof Route>[1];

/** A tab's screen: built once, and opening it closes every overlay. */
export const screen = (pattern: string, load: Loader, options: RouteOptions) =>
  new Route(pattern, load, { componentType: ComponentType.Screen, ...options });

/** Opens above what is there; closing it leads back. */
export const overlay = (pattern: string, load: Loader, options?: RouteOptions) =>
  new Route(pattern, load, { pushType: NavigationPushTypes.ADDITION, ...options });

/** Stands alone: no way back to what was open before. */
export const page = (pattern: string, load: Loader, options?: RouteOptions) =>
  new Route(pattern, load, { pushType: NavigationPushTypes.REPLACE_ALL, ...options });
