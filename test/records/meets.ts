/*
 * Builds meet records for tests, complete by default and changed through the passed fields, which
 * are spread last. A meet starts with its host as the one participant of two, and a test that
 * needs others passes the whole list.
 */
import type { MeetParticipantRecord, MeetRecord } from 'contract';

const HOST = 3;
const TENNIS = 2;
const HOUR = 3600;

export const participant = (own: Partial<MeetParticipantRecord> = {}): MeetParticipantRecord => ({
  id: 100,
  reference_type: 1,
  reference_id: HOST,
  status: 1,
  external_reference: null,
  is_host: false,
  is_coach: false,
  is_referee: false,
  is_payment_collector: false,
  tags: [],
  team_id: null,
  position_id: null,
  payment_type: null,
  slot: null,
  jersey: null,
  sublocation: null,
  created_at: 1,
  updated_at: null,
  last_status_updated_at: 1,
  ...own,
});

/**
 * Meets built without their own participants share this object, so a test should pass a changed
 * copy rather than alter it.
 */
export const host = participant({ id: 100, is_host: true });

/** A public tennis meet in two days with one place left and automatic approval. */
export const meet = (own: Partial<MeetRecord> = {}): MeetRecord => {
  // Duration and start are settled before the record is built, so the end follows passed values: a
  // duration of 3600 ends the meet one hour after its start.
  const duration = own.duration ?? 2 * HOUR;
  const start_datetime = own.start_datetime ?? Math.floor(Date.now() / 1000) + 48 * HOUR;
  return {
    id: 5,
    reference_code: 'BCD234',
    type: 1,
    status: 1,
    privacy: 1,
    name: 'Doubles',
    notes: null,
    start_datetime,
    duration,
    end_datetime: start_datetime + duration,
    community_id: 1,
    sport_id: TENNIS,
    sport_format_id: 2501,
    num_players: 2,
    min_sport_level_value: null,
    max_sport_level_value: null,
    sport_level_basis: 1,
    sport_level_gate_type: 1,
    gender: null,
    age_group: null,
    fee_type: 0,
    fee_amount: null,
    fee_currency: null,
    auto_approval: true,
    cancellation_threshold: null,
    blind_teams: null,
    allow_plus_one: true,
    allow_player_scoring: false,
    groups: [],
    location: null,
    location_id: null,
    slots: [],
    schedule_id: null,
    schedule_week: null,
    sport_config: null,
    match_config: null,
    flags: {},
    media: [],
    payment_transactions: [],
    participants: [host],
    stat_line: null,
    has_given_kudos: false,
    show_give_kudos: false,
    hash: 'h1',
    ...own,
  };
};
