/*
 * Binds the tab screens to their items in the tab bar. Home is imported statically, the others on
 * demand.
 */
import HomeScreen from '~/screens/home/HomeScreen';
import { screen } from './rows';

/**
 * The `/overlays/discover` row borrows the key of the `/screens/discover` row. The navigation
 * stack finds a screen's tab by the start of its key, so both paths lead to the same tab.
 */
export default [
  // In the entry bundle, since every start needs it.
  screen('/screens/home', async () => ({ default: HomeScreen }), { tabBarItem: 'home' }),
  screen('/screens/inbox', () => import('~/screens/inbox/InboxScreen'), { tabBarItem: 'inbox' }),
  screen('/screens/community', () => import('~/screens/community/FeedScreen'), {
    tabBarItem: 'community',
  }),
  screen('/screens/discover(/:pane)', () => import('~/screens/discover/Search'), {
    tabBarItem: 'discover',
  }),
  screen('/overlays/discover(/:pane)', () => import('~/screens/discover/Search'), {
    tabBarItem: 'discover',
    key: '/screens/discover(/:pane)',
  }),
  screen('/screens/stats', () => import('~/screens/stats/StatsScreen'), { tabBarItem: 'stats' }),
];
