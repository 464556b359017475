/*
 * Lists the routes of the create menu and the club activity editor.
 */
import { overlay } from './rows';

/**
 * The editor needs a `context`, but the `contextId` may be left out.
 */
export default [
  overlay('/overlays/create', () => import('~/overlays/create/CreateOptionsOverlay')),
  overlay(
    '/overlays/upsert-club-activity/:context(/:contextId)',
    () => import('~/overlays/create/UpsertClubActivityOverlay'),
  ),
];
