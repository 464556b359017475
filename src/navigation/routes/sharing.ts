import { notBuiltYet } from '../NotBuiltYet';
import { overlay } from './rows';

export default [
  overlay('/overlays/invite-friends/:context/:contextId', notBuiltYet('InviteFriendsOverlay')),
  overlay('/overlays/share-chat/:context/:contextId', notBuiltYet('ShareToChatOverlay')),
  overlay('/overlays/invite-to-group/player/:contextId', notBuiltYet('InviteToClubOverlay')),
  overlay('/overlays/invite-to-activity/:context/:contextId', notBuiltYet('InviteToActivityOverlay')),
  overlay('/overlays/share/:context/:id', notBuiltYet('ShareActionSheetOverlay')),
  overlay('/overlays/qrcode-overlay', notBuiltYet('QRCodeOverlay')),
  overlay('/overlays/select-group', notBuiltYet('SelectGroupOverlay')),
  overlay('/overlays/select-player', notBuiltYet('SelectPlayerOverlay')),
];
