/*
 * Lists the routes for the splash, upgrade and maintenance pages, all made with `page` except the
 * alert box, which is an `overlay`.
 */
import SplashLoadingOverlay from '~/overlays/app/SplashLoadingOverlay';
import { overlay, page } from './rows';

/**
 * The splash loader wraps its class in `{ default }` to resolve to the same shape as a dynamic
 * import.
 */
export default [
  // In the entry bundle, since every start needs it.
  page('/overlays/splash-loading', async () => ({ default: SplashLoadingOverlay })),
  overlay('/overlays/upgrade-app-alert-box/', () => import('~/overlays/app/UpdateAppAlertBoxOverlay')),
  page('/overlays/upgrade-app/', () => import('~/overlays/app/UpgradeAppOverlay')),
  page('/overlays/maintenance', () => import('~/overlays/app/MaintenanceOverlay')),
];
