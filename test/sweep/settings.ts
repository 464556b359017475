/*
 * Lists the settings and help pages to open, with a text to find on each. The debug page comes
 * twice, for `linh` and for `sofia`, whose row has the state `admin` and expects a different text.
 */
import type { Row } from './Row';

export default [
  { route: '/overlays/help/debug', user: 'linh', text: 'Fix a problem' },
  { route: '/overlays/settings', user: 'linh', text: 'Blocked players' },
  { route: '/overlays/settings/change-locale', user: 'linh', text: 'Tiếng Việt' },
  { route: '/overlays/settings/notifications', user: 'linh', text: 'Essentials' },
  { route: '/overlays/settings/blocked-players', user: 'linh', text: 'Unblock' },
  { route: '/overlays/settings/manage-calendars-overlay', user: 'linh', text: 'iCalendar' },
  { route: '/overlays/settings/developer', user: 'sofia', text: 'Diagnostics' },
  { route: '/overlays/help/debug', state: 'admin', user: 'sofia', text: 'Zumaro admins only' },
] satisfies Row[];
