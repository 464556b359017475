import SplashLoadingOverlay from '~/overlays/app/SplashLoadingOverlay';
import HomeScreen from '~/screens/home/HomeScreen';
import { overlay, page, screen } from './rows';

export default [
  // These two are in the entry bundle, since every start needs them.
  page('/overlays/splash-loading', async () => ({ default: SplashLoadingOverlay })),
  screen('/screens/home', async () => ({ default: HomeScreen }), { tabBarItem: 'home' }),
  overlay('/overlays/upgrade-app-alert-box/', () => import('~/overlays/app/UpdateAppAlertBoxOverlay')),
  page('/overlays/upgrade-app/', () => import('~/overlays/app/UpgradeAppOverlay')),
  page('/overlays/maintenance', () => import('~/overlays/app/MaintenanceOverlay')),
  screen('/screens/inbox', () => import('~/screens/inbox/InboxScreen'), { tabBarItem: 'inbox' }),
  screen('/screens/community', () => import('~/screens/community/FeedScreen'), {
    tabBarItem: 'community',
  }),
];
