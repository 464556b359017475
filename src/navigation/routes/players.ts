import { notBuiltYet } from '../NotBuiltYet';
import { overlay } from './rows';

export default [
  overlay('/overlays/players/:userId/sports/:sportId(/:pane)', notBuiltYet('PlayerSportProfileOverlay'), {
    addressable: true,
  }),
  overlay('/overlays/players/:userId/no-show-history', notBuiltYet('PlayerNoShowHistory'), {
    addressable: true,
  }),
  overlay('/overlays/players/:userId', () => import('~/overlays/players/PlayerProfileOverlay'), {
    addressable: true,
  }),
  overlay('/overlays/players/:userId/manage', notBuiltYet('ManageUserOverlay')),
  overlay('/overlays/coaches/manage-coach-profile(/:coachId)', notBuiltYet('ManageCoachProfileOverlay')),
  overlay('/overlays/coaches/coach-profile/:coachId', notBuiltYet('CoachProfileOverlay'), {
    addressable: true,
  }),
  overlay('/overlays/coaches/coach-detail/:coachId', notBuiltYet('CoachDetailOverlay'), {
    addressable: true,
  }),
  overlay('/overlays/add-from-community', () => import('~/overlays/invite/AddFromCommunity')),
  overlay('/overlays/review-player', notBuiltYet('PlayerReviewOverlay')),
  overlay('/overlays/view-player-review/:userId(/:type)', notBuiltYet('UserReviewOverlay'), {
    addressable: true,
  }),
];
