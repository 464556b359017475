import { ErrorCode } from 'contract';
import type { APIResponse } from '~/common/http';
import i18n from '~/common/i18n';

const TEXTS = new Map<unknown, string>([
  [ErrorCode.DrawTooLarge, 'competitions:draw_too_large'],
  ['bracket_has_begun', 'competitions:manual_seeding.forbidden'],
  ['already_in', 'meets:error.already_in'],
  ['already_member', 'groups:already_member'],
  ['changed_since', 'common:changed_since'],
  ['cancellation_frozen', 'meets:error.cancellation_frozen'],
  ['full', 'meets:error.full'],
  ['in_another_team', 'competitions:errors.in_another_team'],
  ['kudos_given', 'GiveKudosOverlay:already_given'],
  ['last_admin', 'common:last_admin'],
  ['meet_over', 'meets:error.meet_over'],
  ['not_assigned_pools', 'competitions:errors.not_assigned_pools'],
  ['not_eligible', 'competitions:errors.not_eligible'],
  ['not_enough_teams', 'competitions:errors.not_enough_teams'],
  ['payment_confirmed', 'payment:error.confirmed'],
  ['registration_closed', 'competitions:errors.registration_closed'],
  ['removed_by_admin', 'groups:removed_by_admin'],
  ['team_full', 'competitions:errors.team_full'],
  ['tee_time_full', 'meets:error.tee_time_full'],
  ['too_many_awards', 'competitions:errors.too_many_awards'],
  ['completed', 'matches:match_has_been_finalized'],
  ['forfeited', 'matches:error.forfeited'],
  ['later_match_begun', 'matches:error.later_match_begun'],
  ['later_match_completed', 'matches:error.later_match_completed'],
  ['too_many_sets', 'matches:error.too_many_sets'],
  ['no_winner', 'matches:error.no_winner'],
  ['read_only', 'content:read_only'],
  ['tags_deleted', 'groups:tags_deleted'],
  ['submitted', 'matches:error.submitted'],
  ['too_many_attempts', 'AuthOverlays:tooMany'],
  ['too_many_created', 'common:too_many_created'],
  ['too_many_invitations', 'common:too_many_invitations'],
  ['too_many_options', 'common:too_many_options'],
  ['too_many_pictures', 'common:too_many_pictures'],
  ['too_many', 'common:too_many'],
  ['too_long', 'common:too_long'],
]);

/** The error message for a failed write: the one for the server's error code, or the `usual` one. */
export const failureText = ({ errorCode }: APIResponse, usual = 'common:error_occurs'): string =>
  i18n.s(TEXTS.get(errorCode) ?? usual);
