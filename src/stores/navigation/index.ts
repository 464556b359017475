export { NavigationServices } from './NavigationServices';
export { NavigationState } from './NavigationState';
export { Route, type RouteOptions } from './Route';
export { TabItemState } from './TabBarState';
export * from './types';
