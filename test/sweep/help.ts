import { playerNamed } from './find';
import type { Row } from './Row';

export default [
  {
    route: '/overlays/help/tutorials/manage-meet(/:meetId)',
    user: 'marcus',
    find: async () => '/overlays/help/tutorials/manage-meet',
    taps: ['Sign-ups'],
    text: 'Create your first meet',
  },
  { route: '/overlays/help', user: 'linh', text: 'Read our charter' },
  { route: '/overlays/help/debug', user: 'linh', text: 'Fix a problem' },
  { route: '/overlays/help/FAQ', user: 'linh', text: 'FAQs' },
  { route: '/overlays/help/community-partners', user: 'linh', text: 'Become a partner' },
  { route: '/overlays/help/community-standards', user: 'linh', text: 'Community standards' },
  { route: '/overlays/help/terms-of-service', user: 'linh', text: 'Terms of service' },
  { route: '/overlays/help/privacy-policy', user: 'linh', text: 'Privacy policy' },
  { route: '/overlays/help/send-feedback', user: 'linh', text: 'Suggest a feature' },
  {
    route: '/overlays/help/send-feedback/:category_key(/:contextId)',
    user: 'linh',
    find: () => '/overlays/help/send-feedback/report_bug',
    text: 'what went wrong?',
  },
  {
    route: '/overlays/send-feedback-success/:category_key',
    user: 'linh',
    find: () => '/overlays/send-feedback-success/report_bug',
    text: 'Thanks for telling us',
  },
  { route: '/overlays/settings', user: 'linh', text: 'Blocked players' },
  { route: '/overlays/settings/change-locale', user: 'linh', text: 'Tiếng Việt' },
  { route: '/overlays/settings/notifications', user: 'linh', text: 'Essentials' },
  { route: '/overlays/settings/blocked-players', user: 'linh', text: 'Unblock' },
  { route: '/overlays/settings/manage-calendars-overlay', user: 'linh', text: 'iCalendar' },
  { route: '/overlays/settings/developer', user: 'sofia', text: 'Diagnostics' },
  {
    route: '/overlays/help/popups/account-marked-deletion',
    user: 'linh',
    text: 'This account is being deleted',
  },
  { route: '/overlays/notifications', user: 'linh', text: 'endorsed you' },
  {
    route: '/overlays/media-light-box',
    user: 'linh',
    find: async (api) => ({
      uri: '/overlays/media-light-box',
      data: { urls: [(await playerNamed(api, 'Marcus Bell')).image_url] },
    }),
    text: 'Save',
  },
  {
    route: '/overlays/zumaro-www',
    user: 'linh',
    find: () => ({ uri: '/overlays/zumaro-www', data: { path: '/charter', title: 'Our charter' } }),
    text: 'Our charter',
  },
] satisfies Row[];
