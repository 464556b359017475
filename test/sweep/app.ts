/*
 * Rows for pages about the state of the app itself, which need no data and open at their plain
 * route.
 */
import type { Row } from './Row';

export default [
  { route: '/overlays/splash-loading', user: 'linh', text: 'Loading' },
  { route: '/overlays/upgrade-app-alert-box/', user: 'linh', text: 'Time to update' },
  { route: '/overlays/upgrade-app/', user: 'linh', text: 'Time to update' },
  { route: '/overlays/maintenance', user: 'linh', text: 'Taking a quick time-out' },
] satisfies Row[];
