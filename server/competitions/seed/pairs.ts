import { CompetitionDrawFormatType as Draw, CompetitionTiebreaker } from '../../../contract/index.ts';
import { HOUR, LOS_ANGELES, Sports, venueFor } from '../../meets/seed/gathering.ts';

const { pickleball } = Sports;
export const COURTS = ['Court 1', 'Court 2', 'Court 3', 'Center court'];
export const RULES =
  'Rally scoring to 11, win by 2. Teams call their own lines. Ten minutes late is a forfeit, so set an alarm.';

export const pools = {
  draw_format: Draw.SinglePoolPlay,
  num_groups: 2,
  num_continue: 2,
  third_place_match: true,
  tiebreaker_1: CompetitionTiebreaker.H2HWINS,
  tiebreaker_2: CompetitionTiebreaker.SCOREDIFF,
  rules: RULES,
};
export const knockout = { draw_format: Draw.SingleElimination, third_place_match: true, rules: RULES };

/** The settings of a doubles competition. */
export const doubles = (name: string, start_datetime: number, sport_id: number = pickleball, turn = 0) => ({
  name,
  sport_id,
  community_id: LOS_ANGELES,
  start_datetime,
  duration: 8 * HOUR,
  registration_deadline: start_datetime - HOUR,
  participant_min_size: 2,
  participant_max_size: 2,
  location: venueFor(LOS_ANGELES, sport_id, turn),
});

export const NAMES = [
  'Dink Floyd',
  'Kitchen Closed',
  'Net Results',
  'The Volley Llamas',
  'Lob City',
  'Third Shot Drop Outs',
  'Serves You Right',
  'Paddle Attack',
];
