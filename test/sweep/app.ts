import type { Row } from './Row';

export default [
  { route: '/overlays/splash-loading', user: 'linh', text: 'Loading' },
  { route: '/overlays/upgrade-app-alert-box/', user: 'linh', text: 'Time to update' },
  { route: '/overlays/upgrade-app/', user: 'linh', text: 'Time to update' },
  { route: '/overlays/maintenance', user: 'linh', text: 'Taking a quick time-out' },
  { route: '/screens/inbox', user: 'linh', text: 'Cầu lông Sao Mai' },
  { route: '/screens/community', user: 'linh', text: 'Tuần sau đổi sân' },
  { route: '/screens/home', user: 'linh', text: 'Pickleball Thảo Điền' },
  { route: '/screens/home', state: 'organizer', user: 'marcus', text: 'Venice Dink Club' },
  { route: '/screens/home', state: 'past', user: 'marcus', taps: ['Past'], text: 'Rated morning' },
] satisfies Row[];
