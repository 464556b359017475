/*
 * Builds competition records for tests, each complete by default and changed through the fields
 * passed in. The default ids fit together: participant p1 is a member of team t1, which meets t2
 * in match x1, whose score is s1. Passed fields are spread last and replace a default whole, so a
 * passed list isn't merged with the default one. largeCompetition uses the same builders to make a
 * record of the largest size.
 */
import type {
  CompetitionMatchRecord,
  CompetitionParticipantRecord,
  CompetitionRecord,
  CompetitionScoreRecord,
  CompetitionTeamMemberRecord,
  CompetitionTeamRecord,
} from 'contract';

const TENNIS = 2;
const DAY = 86_400;

/**
 * The id appears twice in the record, so passing only id changes competition_participant_id as
 * well.
 */
export const participant = (
  own: Partial<CompetitionParticipantRecord> = {},
): CompetitionParticipantRecord => ({
  id: 'p1',
  competition_participant_id: own.id ?? 'p1',
  competition_id: 'c1',
  reference_type: 1,
  reference_id: 3,
  role: 1,
  status: 1,
  is_admin: false,
  is_referee: false,
  is_eligible: true,
  is_paid: false,
  external_reference: null,
  notes: null,
  created_at: 1,
  updated_at: null,
  ...own,
});

export const team = (own: Partial<CompetitionTeamRecord> = {}): CompetitionTeamRecord => ({
  id: 't1',
  name: 'Rackets',
  description: null,
  image_url: null,
  seed: 0,
  group: null,
  status: 1,
  is_paid: 0,
  context_type: 1,
  context_id: 'c1',
  last_status_at: 1,
  created_at: 1,
  updated_at: null,
  ...own,
});

/**
 * Joins p1 to t1 by default; a test with other participants or teams must pass both ids.
 */
export const member = (own: Partial<CompetitionTeamMemberRecord> = {}): CompetitionTeamMemberRecord => ({
  id: 'm1',
  competition_participant_id: 'p1',
  team_id: 't1',
  status: 1,
  is_captain: false,
  position_id: null,
  created_at: 1,
  ...own,
});

/**
 * Scores start as null, which is a set without a result rather than one that ended 0–0.
 */
export const set = (own: Partial<CompetitionScoreRecord> = {}): CompetitionScoreRecord => ({
  id: 's1',
  match_id: 'x1',
  created_at: 1,
  score_type: 1,
  team1_score: null,
  team2_score: null,
  label: null,
  participants: [],
  ...own,
});

/**
 * As with participants, match_id follows a passed id, so both stay equal unless match_id is passed
 * too.
 */
export const match = (own: Partial<CompetitionMatchRecord> = {}): CompetitionMatchRecord => ({
  id: 'x1',
  match_id: own.id ?? 'x1',
  competition_id: 'c1',
  name: null,
  source_type: 1,
  team1_id: 't1',
  team2_id: 't2',
  status: 1,
  team1_status: 0,
  team2_status: 0,
  start_datetime: null,
  stage: 1,
  round: 1,
  number: 1,
  group: null,
  sublocation_idx: null,
  notes: null,
  is_removed: false,
  scores: [],
  participants: [],
  integrations: [],
  created_at: 1,
  updated_at: null,
  ...own,
});

/** A public tennis competition of two teams, open for registration. */
export const competition = (own: Partial<CompetitionRecord> = {}): CompetitionRecord => {
  // Seconds, not milliseconds, seven days from now. The end and the registration deadline derive
  // from this value and not from a passed start_datetime, so a test that moves the start must pass
  // those two as well.
  const start_datetime = Math.floor(Date.now() / 1000) + 7 * DAY;
  return {
    id: 'c1',
    name: 'Spring cup',
    status: 2,
    community_id: 1,
    sport_id: TENNIS,
    start_datetime,
    duration: DAY,
    end_datetime: start_datetime + DAY,
    registration_start: 1,
    registration_deadline: start_datetime,
    registration_early_bird_deadline: null,
    participant_type: 2,
    participant_max_count: 8,
    participant_min_size: 1,
    participant_max_size: 5,
    participant_min_level: null,
    participant_max_level: null,
    age_group: null,
    gender: null,
    fee_type: null,
    fee_amount: null,
    fee_early_bird_amount: null,
    fee_free_agent_amount: null,
    fee_free_agent_early_bird_amount: null,
    fee_currency: 'VND',
    privacy: 1,
    notes: null,
    rules: null,
    lock_registration: false,
    reveal_draw: true,
    hide_roster: false,
    show_seeds: false,
    show_groups: true,
    manual_seeding: false,
    auto_approve_spectators: false,
    locationId: null,
    location: null,
    theme: {},
    draw_format: 1,
    num_groups: 2,
    num_continue: 1,
    forfeit_win_score: 11,
    third_place_match: false,
    consolation_bracket: false,
    point_calculation_type: 1,
    standard_win_point: 3,
    standard_loss_point: 0,
    draw_point: 1,
    tiebreaker_win_point: 3,
    tiebreaker_loss_point: 1,
    tiebreaker_1: null,
    tiebreaker_2: null,
    tiebreaker_3: null,
    tiebreaker_4: null,
    set_configurations: [{ label: '' }],
    references: [],
    media: [],
    awards: [],
    status_history: [],
    participants: [participant({ reference_id: 3, is_admin: true })],
    teams: [team(), team({ id: 't2', name: 'Strings' })],
    team_members: [member()],
    matches: [match({ scores: [set()] })],
    results: [],
    stat_line: null,
    hash: 'h1',
    ...own,
  };
};

/** The largest supported tournament: 64 teams of four and 500 matches of two sets. */
export function largeCompetition(): CompetitionRecord {
  const times = <T>(count: number, make: (index: number) => T) =>
    Array.from({ length: count }, (_, index) => make(index));
  // Pads the index to 35 digits, so one letter gives an id of 36 characters, as long as a UUID.
  // This keeps the size of the record realistic.
  const id = (letter: string, index: number) => `${letter}${String(index).padStart(35, '0')}`;
  // Shifting by 2 puts four members in a team: indexes 0 to 3 go to team 0 and 252 to 255 to team
  // 63. The opponent's offset grows by one every 64 matches, so match 0 pairs teams 0 and 1, match
  // 64 pairs 0 and 2, and match 499 pairs 51 and 59. Offsets run from 1 to 8, so no team meets
  // itself and no pair repeats. The second score is at most 9, so team 1 wins each set.
  return competition({
    status: 3,
    participants: times(256, (index) => participant({ id: id('p', index), reference_id: index + 1 })),
    teams: times(64, (index) => team({ id: id('t', index), name: `Team ${index}` })),
    team_members: times(256, (index) =>
      member({
        id: id('m', index),
        competition_participant_id: id('p', index),
        team_id: id('t', index >> 2),
      }),
    ),
    matches: times(500, (index) =>
      match({
        id: id('x', index),
        number: index + 1,
        team1_id: id('t', index % 64),
        team2_id: id('t', (index + 1 + (index >> 6)) % 64),
        scores: times(2, (place) =>
          set({
            id: id(`s${place}`, index),
            match_id: id('x', index),
            team1_score: 11,
            team2_score: index % 10,
          }),
        ),
      }),
    ),
  });
}
