/*
 * Binds the settings paths and the debug page to overlays pushed above the current page.
 */
import { overlay } from './rows';

/**
 * `/overlays/settings` can stand before the longer paths because a pattern has to match the whole
 * path, not just its start. The debug and developer rows don't set `addressable`, unlike the
 * others.
 */
export default [
  overlay('/overlays/help/debug', () => import('~/overlays/settings/DebugOverlay')),
  overlay('/overlays/settings', () => import('~/overlays/settings/SettingsOverlay'), { addressable: true }),
  overlay('/overlays/settings/change-locale', () => import('~/overlays/settings/ChangeLocaleOverlay'), {
    addressable: true,
  }),
  overlay(
    '/overlays/settings/notifications',
    () => import('~/overlays/settings/NotificationsSettingsOverlay'),
    { addressable: true },
  ),
  overlay('/overlays/settings/developer', () => import('~/overlays/settings/DeveloperOverlay')),
  overlay('/overlays/settings/blocked-players', () => import('~/overlays/settings/BlockedPlayersOverlay'), {
    addressable: true,
  }),
  overlay(
    '/overlays/settings/manage-calendars-overlay',
    () => import('~/overlays/settings/CalendarSettingsOverlay'),
    { addressable: true },
  ),
];
