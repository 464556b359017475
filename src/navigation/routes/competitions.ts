/*
 * Lists the routes of competitions and their matches: editing, line-ups, scores, seeding, teams,
 * awards and the confirmations for each change of state. Paths under `matches` and `competitions`
 * both carry a `competitionId`, since a match is addressed within its competition. In the route
 * table this list comes after `scoring`, and the first match wins, so a URI that fits rows in both
 * goes to the one there. Some pages serve two rows and can tell what is wanted only from the
 * parameters that were matched.
 */
import { overlay } from './rows';

/**
 * `UpsertCompetitionOverlay` and `AddCompetitionMatchOverlay` each have two rows: the first gets a
 * `competitionId` only when updating, the second a `stage` to add a match or a `matchId` to edit
 * one. Optional parts differ in kind. `(/:context/:contextId)` is one group, so create-competition
 * takes both values or neither, and one alone does not match. `(/:tab)(/:subtab)` are two groups,
 * so `competition-detail/9`, `competition-detail/9/a` and `competition-detail/9/a/b` all match.
 * For a team, `context` is required and just `teamId` may be left out; a custom award may lack its
 * `awardId`, while the other award row needs a `place`.
 */
export default [
  overlay(
    '/overlays/matches/upsert-match-format/:competitionId(/:context)',
    () => import('~/overlays/competitions/format/UpsertMatchFormatOverlay'),
  ),
  overlay(
    '/overlays/matches/manage-match-actionsheet/:competitionId/:matchId(/:context)',
    () => import('~/overlays/competitions/match/manage/ManageMatchActionsheetOverlay'),
  ),
  overlay(
    '/overlays/matches/update-availability/:competitionId/:matchId/:matchParticipantId',
    () => import('~/overlays/competitions/match/availability/UpdateMatchAvailabilityOverlay'),
  ),
  overlay(
    '/overlays/matches/competition-match-detail/:competitionId/:matchId',
    () => import('~/overlays/competitions/match/CompetitionMatchDetailOverlay'),
    { addressable: true },
  ),
  overlay(
    '/overlays/matches/upsert-competition-score/:competitionId/:matchId/:scoreId',
    () => import('~/overlays/competitions/scoreSets/UpsertCompetitionScoreOverlay'),
    { addressable: true },
  ),
  overlay(
    '/overlays/competitions/manage-score-sets/:competitionId/:matchId',
    () => import('~/overlays/competitions/scoreSets/ManageScoreSetsOverlay'),
  ),
  overlay(
    '/overlays/competitions/match-assign-players/:competitionId/:matchId/:team',
    () => import('~/overlays/competitions/lineUp/ScoreAssignPlayers'),
  ),
  overlay(
    '/overlays/competitions/assign-scoreset-players/:competitionId/:matchId/:scoreId/:team',
    () => import('~/overlays/competitions/lineUp/AssignScoresetPlayersOverlay'),
  ),
  overlay(
    '/overlays/competitions/:competitionId/manage-seeds/:stage',
    () => import('~/overlays/competitions/seeding/ManageSeedsOverlay'),
  ),
  overlay(
    '/overlays/competitions/:competitionId/add-match/:stage',
    () => import('~/overlays/competitions/matches/editor/AddCompetitionMatchOverlay'),
  ),
  overlay(
    '/overlays/competitions/:competitionId/edit-match/:matchId',
    () => import('~/overlays/competitions/matches/editor/AddCompetitionMatchOverlay'),
  ),
  overlay(
    '/overlays/competitions/:competitionId/request-support',
    () => import('~/overlays/competitions/lifecycle/RequestSupportCompetitionOverlay'),
  ),
  overlay(
    '/overlays/competitions/create-competition(/:context/:contextId)',
    () => import('~/overlays/competitions/editor/UpsertCompetitionOverlay'),
  ),
  overlay(
    '/overlays/competitions/update-competition/:competitionId',
    () => import('~/overlays/competitions/editor/UpsertCompetitionOverlay'),
  ),
  overlay(
    '/overlays/competitions/competition-detail/:competitionId(/:tab)(/:subtab)',
    () => import('~/overlays/competitions/detail/CompetitionDetailOverlay'),
    { addressable: true },
  ),
  overlay(
    '/overlays/competitions/confirm-publish-competition/:competitionId',
    () => import('~/overlays/competitions/lifecycle/ConfirmPublishCompetitionOverlay'),
  ),
  overlay(
    '/overlays/competitions/confirm-start-competition/:competitionId',
    () => import('~/overlays/competitions/lifecycle/ConfirmStartCompetitionOverlay'),
  ),
  overlay(
    '/overlays/competitions/join-competition/:competitionId',
    () => import('~/overlays/competitions/join/JoinCompetitionOverlay'),
  ),
  overlay(
    '/overlays/competitions/upsert-competition-team/:competitionId/:context(/:teamId)',
    () => import('~/overlays/competitions/team/editor/UpsertCompetitionTeamOverlay'),
  ),
  overlay(
    '/overlays/competitions/competition-team-detail/:competitionId/:teamId',
    () => import('~/overlays/competitions/team/detail/CompetitionTeamDetailOverlay'),
    { addressable: true },
  ),
  overlay(
    '/overlays/competitions/confirm-cancel-competition/:competitionId',
    () => import('~/overlays/competitions/lifecycle/ConfirmCancelCompetitionOverlay'),
  ),
  overlay(
    '/overlays/competitions/confirm-reset-competition/:competitionId',
    () => import('~/overlays/competitions/lifecycle/ConfirmResetCompetitionOverlay'),
  ),
  overlay(
    '/overlays/competitions/confirm-lock-registration/:competitionId',
    () => import('~/overlays/competitions/lifecycle/ConfirmLockRegistrationCompetitionOverlay'),
  ),
  overlay(
    '/overlays/competitions/manage-competition-sublocations/:competitionId',
    () => import('~/overlays/competitions/lifecycle/ManageCompetitionSublocations'),
  ),
  overlay(
    '/overlays/competitions/upsert-competition-award/:competitionId/:place',
    () => import('~/overlays/competitions/results/editors/UpsertCompetitionAwardOverlay'),
  ),
  overlay(
    '/overlays/competitions/upsert-competition-custom-award/:competitionId(/:awardId)',
    () => import('~/overlays/competitions/results/editors/UpsertCompetitionCustomAwardOverlay'),
  ),
];
