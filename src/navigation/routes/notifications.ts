/*
 * Binds the notifications path to an addressable overlay above the current page.
 */
import { overlay } from './rows';

export default [
  overlay('/overlays/notifications', () => import('~/overlays/notifications/NotificationsOverlay'), {
    addressable: true,
  }),
];
