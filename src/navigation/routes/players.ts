import { overlay } from './rows';

export default [
  overlay(
    '/overlays/players/:userId/sports/:sportId(/:tab)',
    () => import('~/overlays/players/sport/PlayerSportProfileOverlay'),
    {
      addressable: true,
    },
  ),
  overlay(
    '/overlays/players/:userId/no-show-history',
    () => import('~/overlays/players/PlayerNoShowHistory'),
    {
      addressable: true,
    },
  ),
  overlay('/overlays/players/:userId', () => import('~/overlays/players/PlayerProfileOverlay'), {
    addressable: true,
  }),
  overlay('/overlays/players/:userId/manage', () => import('~/overlays/players/manage/ManageUserOverlay')),
  overlay(
    '/overlays/coaches/manage-coach-profile(/:coachId)',
    () => import('~/overlays/coaches/ManageCoachProfileOverlay'),
  ),
  overlay(
    '/overlays/coaches/coach-profile/:coachId',
    () => import('~/overlays/coaches/card/CoachProfileOverlay'),
    {
      addressable: true,
    },
  ),
  overlay('/overlays/coaches/coach-detail/:coachId', () => import('~/overlays/coaches/CoachDetailOverlay'), {
    addressable: true,
  }),
  overlay('/overlays/add-from-community', () => import('~/overlays/invite/AddFromCommunity')),
  overlay('/overlays/review-player', () => import('~/overlays/players/reviews/PlayerReviewOverlay')),
  overlay(
    '/overlays/view-player-review/:userId(/:type)',
    () => import('~/overlays/players/reviews/UserReviewOverlay'),
    {
      addressable: true,
    },
  ),
];
