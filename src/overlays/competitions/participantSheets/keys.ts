/**
 * Defines the string keys for the participant tabs and for the pages of a sheet. Each constant is
 * paired with a type of the same name, which is the union of its values, so one import serves both
 * as a value and as a type. The `as const` is essential: without it the values would widen to
 * string and a Record over these types would no longer demand an entry for each page.
 */
export const COMPETITION_PARTICIPANTS_TABS = {
  Staff: 'staff',
  Teams: 'teams',
  Confirmed: 'confirmed',
  Pending: 'pending',
  Withdrawn: 'withdrawn',
  FreeAgent: 'free_agent',
  Spectator: 'spectator',
  Invited: 'invited',
} as const;
export type COMPETITION_PARTICIPANTS_TABS =
  (typeof COMPETITION_PARTICIPANTS_TABS)[keyof typeof COMPETITION_PARTICIPANTS_TABS];

/** The first page of a sheet. */
export const COMPETITION_PARTICIPANTS_MODAL_TYPE = {
  PlayerRoleSettings: 'player_role_settings',
  YourTeamSettings: 'your_team_settings',
  SetPool: 'set_pool',
  SeedSettings: 'seed_settings',
  UpsertReservedSpot: 'new_reserved_spot',
  PoolSettings: 'pool_settings',
  EmptySlotOptions: 'empty_slot_options',
} as const;
/**
 * Built from the values, not the property names: 'new_reserved_spot' belongs to it,
 * 'UpsertReservedSpot' does not.
 */
export type COMPETITION_PARTICIPANTS_MODAL_TYPE =
  (typeof COMPETITION_PARTICIPANTS_MODAL_TYPE)[keyof typeof COMPETITION_PARTICIPANTS_MODAL_TYPE];

/** A page that replaces the first one. No value occurs in both tables. */
export const COMPETITION_PARTICIPANTS_SUB_MODAL_TYPE = {
  AssignPlayer: 'assign_player',
  FreeAgentAssignToTeam: 'free_agent_assign_to_team',
  AssignSpectatorToTeam: 'assign_spectator_to_team',
  InviteSpectatorToTeam: 'invite_spectator_to_team',
  RandomizePool: 'randomize_pool',
  RemoveParticipantOptions: 'remove_participant_options',
  RemoveReservedOptions: 'remove_reserved_options',
  LeaveTeamOptions: 'leave_team_options',
  UpsertReservedSpot: 'upsert_reserved_spot',
} as const;
/**
 * UpsertReservedSpot is a property of both tables but has a different value in each, which keeps
 * the two pages apart.
 */
export type COMPETITION_PARTICIPANTS_SUB_MODAL_TYPE =
  (typeof COMPETITION_PARTICIPANTS_SUB_MODAL_TYPE)[keyof typeof COMPETITION_PARTICIPANTS_SUB_MODAL_TYPE];
