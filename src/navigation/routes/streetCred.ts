/*
 * Registers street cred paths with `notBuiltYet`, which gets the page's name in place of an
 * import.
 */
import { notBuiltYet } from '../NotBuiltYet';
import { overlay } from './rows';

/**
 * These rows still go through `overlay`, so what `notBuiltYet` returns has to pass the same
 * compile-time check of parameters as an imported page. Only the award showcase adds an option to
 * the defaults.
 */
export default [
  overlay('/overlays/street-creds/give-meet-kudos/:meetId', notBuiltYet('GiveMeetKudosOverlay')),
  overlay(
    '/overlays/street-creds/user-kudos-summary/:userId/kudo-dimension/:kudoDimensionId/:timeframe',
    notBuiltYet('UserKudosSummaryOverlay'),
  ),
  overlay(
    '/overlays/street-creds/kudo-cred-leaderboard-ranking/:sportId/:kudoDimensionId/:timeframe',
    notBuiltYet('KudoCredLeaderboardRankingOverlay'),
  ),
  overlay(
    '/overlays/street-creds/give-competition-kudos/:competitionId',
    notBuiltYet('GiveCompetitionKudosOverlay'),
  ),
  overlay(
    '/overlays/street-creds/kudo-detail/:referenceType/:referenceId/:kudoDimensionKey',
    notBuiltYet('KudoDetailOverlay'),
  ),
  overlay('/overlays/street-creds/award-showcase/:awardId', notBuiltYet('AwardShowcaseOverlay'), {
    addressable: true,
  }),
];
