import { overlay } from './rows';

export default [
  overlay(
    '/overlays/invite-friends/:context/:contextId',
    () => import('~/overlays/invite/InviteFriendsOverlay'),
  ),
  overlay('/overlays/share-chat/:context/:contextId', () => import('~/overlays/sharing/ShareToChatOverlay')),
  overlay(
    '/overlays/invite-to-group/player/:contextId',
    () => import('~/overlays/invite/onePlayer/InviteToClubOverlay'),
  ),
  overlay(
    '/overlays/invite-to-activity/:context/:contextId',
    () => import('~/overlays/invite/onePlayer/InviteToActivityOverlay'),
  ),
  overlay('/overlays/share/:context/:id', () => import('~/overlays/sharing/ShareActionSheetOverlay')),
  overlay('/overlays/qrcode-overlay', () => import('~/overlays/sharing/QRCodeOverlay')),
  overlay('/overlays/select-group', () => import('~/overlays/feed/pickers/SelectGroupOverlay')),
  overlay('/overlays/select-player', () => import('~/overlays/feed/pickers/SelectPlayerOverlay')),
];
