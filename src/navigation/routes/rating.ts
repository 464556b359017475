/*
 * Registers the rating paths, giving `notBuiltYet` a page name in each row instead of importing an
 * overlay.
 */
import { notBuiltYet } from '../NotBuiltYet';
import { overlay } from './rows';

/**
 * The support path works with or without a user id.
 */
export default [
  overlay('/overlays/dupr/connect', notBuiltYet('DuprConnectOverlay')),
  overlay('/overlays/dupr/support(/:userId)', notBuiltYet('DuprSupportOverlay')),
  overlay('/overlays/dupr/submit-notice', notBuiltYet('DUPRSubmitNoticeOverlay')),
  overlay('/overlays/dupr/activity-manager/:context/:contextId', notBuiltYet('DuprActivityManagerOverlay')),
];
