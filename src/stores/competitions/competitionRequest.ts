import type { CompetitionFormat } from 'contract';
import { type DependentFields, together, type Wire } from '../base';
import type { Competition } from './Competition';

/**
 * Fields left out of a save: they have their own endpoints or are set by the server. They are nearly all of a
 * large competition's data.
 */
const UNSENT = {
  hash: undefined,
  access_token: undefined,
  participants: undefined,
  teams: undefined,
  team_members: undefined,
  matches: undefined,
  results: undefined,
  media: undefined,
  awards: undefined,
  status_history: undefined,
  stat_line: undefined,
};

export const competitionRequest = (competition: Competition): Wire => ({
  ...competition.toJSON(),
  ...UNSENT,
});

/** The settings that only make sense together. */
export const DEPENDENT_SETTINGS: DependentFields = {
  ...together('fee_type', 'fee_amount'),
  ...together('participant_min_level', 'participant_max_level'),
  ...together('participant_min_size', 'participant_max_size'),
  participant_type: ['participant_max_count', 'participant_min_size', 'participant_max_size'],
  // The times were chosen in this community's time zone, and the place is there.
  community_id: [
    'start_datetime',
    'registration_start',
    'registration_early_bird_deadline',
    'registration_deadline',
    'location',
  ],
};

export const formatRecord = (competition: Competition): CompetitionFormat => ({
  draw_format: competition.drawFormat,
  point_calculation_type: competition.pointCalculationType,
  standard_win_point: competition.standardWinPoint,
  standard_loss_point: competition.standardLossPoint,
  tiebreaker_win_point: competition.tiebreakerWinPoint,
  tiebreaker_loss_point: competition.tiebreakerLossPoint,
  draw_point: competition.drawPoint,
  num_groups: competition.numGroups,
  num_continue: competition.numContinue,
  forfeit_win_score: competition.forfeitWinScore,
  third_place_match: competition.thirdPlaceMatch,
  consolation_bracket: competition.consolationBracket,
  tiebreaker_1: competition.tiebreaker1,
  tiebreaker_2: competition.tiebreaker2,
  tiebreaker_3: competition.tiebreaker3,
  tiebreaker_4: competition.tiebreaker4,
  rules: competition.rules,
  set_configurations: competition.setConfigurations.map(({ label }) => ({ label })),
});
