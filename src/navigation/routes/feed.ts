/*
 * Lists the routes for reading and writing feed content, with the polls and the pickers for
 * channel, group and player.
 */
import { overlay } from './rows';

/**
 * Only the detail page takes parameters: `/overlays/content-detail/12` opens it without a `panel`,
 * and a further segment names one. The other rows match their literal path alone.
 */
export default [
  overlay(
    '/overlays/content-detail/:contentId(/:panel)',
    () => import('~/overlays/feed/detail/ContentDetailOverlay'),
    {
      addressable: true,
    },
  ),
  overlay(
    '/overlays/select-content-channel',
    () => import('~/overlays/feed/pickers/SelectContentChannelOverlay'),
  ),
  overlay('/overlays/content-editor', () => import('~/overlays/feed/editor/ContentEditorOverlay')),
  overlay('/overlays/create-poll', () => import('~/overlays/feed/poll/CreatePollOverlay')),
  overlay('/overlays/poll-voter', () => import('~/overlays/feed/poll/PollVotersOverlay')),
  overlay('/overlays/select-group', () => import('~/overlays/feed/pickers/SelectGroupOverlay')),
  overlay('/overlays/select-player', () => import('~/overlays/feed/pickers/SelectPlayerOverlay')),
];
