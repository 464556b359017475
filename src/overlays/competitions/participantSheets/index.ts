export * from './keys';
export { ParticipantSheets } from './ParticipantSheets';
export { RosterActions } from './RosterActions';
export {
  canFillTeam,
  canManageMember,
  canOnTeam,
  personActions,
  type TeamDetailAction,
  teamDetailActions,
  yourTeamActions,
} from './rules/permissions';
export { UpsertCompetitionModal } from './UpsertCompetitionModal';
