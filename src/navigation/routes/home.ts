/*
 * Lists three routes whose pages are placeholders from `notBuiltYet`.
 */
import { notBuiltYet } from '../NotBuiltYet';
import { overlay } from './rows';

/**
 * The titles come from the names: "PromoteMeetOverlay" is shown as "Promote meet".
 */
export default [
  overlay('/overlays/create', notBuiltYet('CreateOptionsOverlay')),
  overlay('/overlays/upsert-club-activity/:context(/:contextId)', notBuiltYet('UpsertClubActivityOverlay')),
  overlay('/overlays/promote-meet/:meetId', notBuiltYet('PromoteMeetOverlay')),
];
