/*
 * Lists three DUPR pages to open as `marcus`, each with a text to find; none needs a lookup.
 */
import type { Row } from './Row';

export default [
  { route: '/overlays/dupr/connect', user: 'marcus', text: 'Connect DUPR' },
  { route: '/overlays/dupr/support(/:userId)', user: 'marcus', text: 'reliable' },
  {
    route: '/overlays/dupr/submit-notice',
    user: 'marcus',
    callback: true,
    text: 'This meet counts for DUPR',
  },
] satisfies Row[];
