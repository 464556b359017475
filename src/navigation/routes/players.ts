/*
 * Binds the paths of a player's profiles, no-show history, management and reviews to overlays.
 */
import { overlay } from './rows';

/**
 * A parameter stands for one segment, so the plain profile row doesn't take
 * `/overlays/players/7/manage`, although it comes before the `manage` row. `review-player` has no
 * parameters, so its path doesn't say which player is meant.
 */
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
  overlay('/overlays/review-player', () => import('~/overlays/players/reviews/PlayerReviewOverlay')),
  overlay(
    '/overlays/view-player-review/:userId(/:type)',
    () => import('~/overlays/players/reviews/UserReviewOverlay'),
    {
      addressable: true,
    },
  ),
];
