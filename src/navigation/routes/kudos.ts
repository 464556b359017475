/*
 * Binds kudos and street cred paths to dynamically imported overlays, pushed above the current
 * page. The `street-creds` patterns carry ids and similar values as parameters, while the three
 * under `stats/street-cred` have none.
 */
import { overlay } from './rows';

/**
 * A path fills parameters by position:
 * `/overlays/street-creds/user-kudos-summary/7/kudo-dimension/3/t` gives `userId` "7",
 * `kudoDimensionId` "3" and `timeframe` "t". The page's route data has to declare each of them as
 * a string, or the row doesn't compile.
 */
export default [
  overlay(
    '/overlays/street-creds/give-meet-kudos/:meetId',
    () => import('~/overlays/kudos/give/GiveMeetKudosOverlay'),
  ),
  overlay(
    '/overlays/street-creds/user-kudos-summary/:userId/kudo-dimension/:kudoDimensionId/:timeframe',
    () => import('~/overlays/kudos/summary/UserKudosSummaryOverlay'),
  ),
  overlay(
    '/overlays/street-creds/kudo-cred-leaderboard-ranking/:sportId/:kudoDimensionId/:timeframe',
    () => import('~/overlays/kudos/ranking/KudoCredLeaderboardRankingOverlay'),
  ),
  overlay(
    '/overlays/street-creds/give-competition-kudos/:competitionId',
    () => import('~/overlays/kudos/give/GiveCompetitionKudosOverlay'),
  ),
  overlay(
    '/overlays/street-creds/kudo-detail/:referenceType/:referenceId/:kudoDimensionKey',
    () => import('~/overlays/kudos/KudoDetailOverlay'),
  ),
  overlay(
    '/overlays/street-creds/award-showcase/:awardId',
    () => import('~/overlays/kudos/ranking/AwardShowcaseOverlay'),
    {
      addressable: true,
    },
  ),
  overlay(
    '/overlays/stats/street-cred/leaderboard',
    () => import('~/overlays/kudos/streetCred/StreetCredLeaderboardOverlay'),
  ),
  overlay(
    '/overlays/stats/street-cred/by-activity',
    () => import('~/overlays/kudos/streetCred/StreetCredByActivityOverlay'),
  ),
  overlay(
    '/overlays/stats/street-cred/by-category',
    () => import('~/overlays/kudos/streetCred/StreetCredByCategoryOverlay'),
  ),
];
