/*
 * Rows for help, legal, feedback and popup pages, nearly all opened as linh. None of them looks
 * anything up through the API: where a route has parameters, find returns a fixed address with the
 * values filled in. Only the tutorial row taps something before its text is expected.
 */
import type { Row } from './Row';

export default [
  {
    route: '/overlays/help/tutorials/manage-meet(/:meetId)',
    user: 'marcus',
    // The optional :meetId is left out, so the tutorial opens without a meet.
    find: async () => '/overlays/help/tutorials/manage-meet',
    taps: ['Sign-ups'],
    text: 'Create your first meet',
  },
  { route: '/overlays/help', user: 'linh', text: 'Read our charter' },
  { route: '/overlays/help/FAQ', user: 'linh', text: 'FAQs' },
  { route: '/overlays/help/community-partners', user: 'linh', text: 'Become a partner' },
  { route: '/overlays/help/community-standards', user: 'linh', text: 'Community standards' },
  { route: '/overlays/help/terms-of-service', user: 'linh', text: 'Terms of service' },
  { route: '/overlays/help/privacy-policy', user: 'linh', text: 'Privacy policy' },
  { route: '/overlays/help/send-feedback', user: 'linh', text: 'Suggest a feature' },
  {
    route: '/overlays/help/send-feedback/:category_key(/:contextId)',
    user: 'linh',
    // report_bug fills :category_key and the optional :contextId is dropped. The success row
    // further down uses the same key.
    find: () => '/overlays/help/send-feedback/report_bug',
    text: 'what went wrong?',
  },
  {
    route: '/overlays/send-feedback-success/:category_key',
    user: 'linh',
    find: () => '/overlays/send-feedback-success/report_bug',
    text: 'Thanks for telling us',
  },
  {
    route: '/overlays/help/popups/account-marked-deletion',
    user: 'linh',
    text: 'This account is being deleted',
  },
  { route: '/overlays/announcements', user: 'linh', text: /close/i },
  { route: '/overlays/rate-app', user: 'linh', text: 'Enjoying Zumaro?' },
  {
    route: '/overlays/cms-content/:key',
    user: 'linh',
    // The key contains a dot, which stays within one path segment. The text pattern ignores case
    // and matches any word containing promot.
    find: () => '/overlays/cms-content/promote.learn',
    text: /promot/i,
  },
  { route: '/overlays/help/popups/subscriber-role', user: 'linh', text: 'Read only' },
  { route: '/overlays/help/popups/meet-listings', user: 'linh', text: 'This is a listing' },
  { route: '/overlays/help/popups/club-insights', user: 'linh', text: 'See how your club is doing' },
  {
    route: '/overlays/help/popups/about-match-stats/:sportId(/:statId)',
    user: 'linh',
    // Only :sportId is given, as 2, and the optional :statId is left off.
    find: () => '/overlays/help/popups/about-match-stats/2',
    text: 'Aces',
  },
  {
    route: '/overlays/help/popups/about-match-format-score-values',
    user: 'linh',
    text: 'Points for winning a match.',
  },
  {
    route: '/overlays/help/popups/add-sport-warning/:context',
    user: 'linh',
    // The expected sentence names a meet, so it goes together with the context chosen here.
    find: () => '/overlays/help/popups/add-sport-warning/meet',
    text: 'Add a sport before you create a meet',
  },
  {
    route: '/overlays/zumaro-www',
    user: 'linh',
    // Path and title go in data since the route has no parameters. The title given here is also
    // the text expected on the page, so change both together.
    find: () => ({ uri: '/overlays/zumaro-www', data: { path: '/charter', title: 'Our charter' } }),
    text: 'Our charter',
  },
] satisfies Row[];
