/*
 * Lists browsing and filter pages for linh whose routes take no parameters, so no row needs a
 * find. The community rows match with a regular expression, which accepts Ho Chi Minh City inside
 * longer text.
 */
import type { Row } from './Row';

export default [
  { route: '/overlays/filter-sports', user: 'linh', text: 'Other sports' },
  { route: '/overlays/filter-gender', user: 'linh', callback: true, text: 'Gender' },
  { route: '/overlays/filter-dates', user: 'linh', text: 'Evenings' },
  { route: '/overlays/filter-distance', user: 'linh', text: '< 10 km' },
  { route: '/overlays/select-community', user: 'linh', callback: true, text: /Ho Chi Minh City/ },
  { route: '/overlays/active-community/switch', user: 'linh', text: /Ho Chi Minh City/ },
  { route: '/overlays/active-sport/switch', user: 'linh', text: 'Pickleball' },
  { route: '/overlays/home-menu', user: 'linh', text: 'Create a meet' },
] satisfies Row[];
