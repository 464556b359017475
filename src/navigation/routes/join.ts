/*
 * Binds the two join paths to dynamically imported overlays, pushed above the current page.
 */
import { overlay } from './rows';

export default [
  overlay('/overlays/join/:context/:contextId', () => import('~/overlays/join/JoinOverlay')),
  overlay('/overlays/quick-join-club/:groupId', () => import('~/overlays/join/QuickJoinClubOverlay')),
];
