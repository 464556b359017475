/*
 * Lists the routes for connecting to DUPR, getting support and managing the results of an
 * activity.
 */
import { overlay } from './rows';

/**
 * Support opens with or without a `userId`; the activity manager needs both of its parameters.
 */
export default [
  overlay('/overlays/dupr/connect', () => import('~/overlays/dupr/DuprConnectOverlay')),
  overlay('/overlays/dupr/support(/:userId)', () => import('~/overlays/dupr/DuprSupportOverlay')),
  overlay('/overlays/dupr/submit-notice', () => import('~/overlays/dupr/DUPRSubmitNoticeOverlay')),
  overlay(
    '/overlays/dupr/activity-manager/:context/:contextId',
    () => import('~/overlays/dupr/manager/DuprActivityManagerOverlay'),
    { addressable: true },
  ),
];
